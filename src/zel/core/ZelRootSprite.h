#pragma once

#include <QStringList>

#include "platform/display/Container.h"

/// The game's first node: everything else stands on it. Once it is on the stage it builds the
/// director's layers, drives every actor with one handler a frame, and calls `start`. In the
/// background frames and music stand still.
class ZelRootSprite : public Container {
 public:
  /// The system opened the game with a link, at its start or while it runs.
  virtual void onInvoked(const QStringList& /*arguments*/) {}

  /// Stops the frames; starts them again as if no time had passed.
  void pauseAct();
  void resumeAct();

 protected:
  void setUp() override;
  void onAddedToStage() override;

  /// The layers are there: show the first scene.
  virtual void start() = 0;
  /// To the background, and back.
  virtual void onDeactive();
  virtual void onActive();

 private:
  void runFrame();
};
