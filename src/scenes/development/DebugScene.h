#pragma once

#include "scenes/development/DevelopmentListScene.h"

/// The development console, "デバッグ" in the Other menu: clock moves, cheats, tests of ads,
/// viewers of content, and exports.
class DebugScene : public DevelopmentListScene {
 public:
  DebugScene() : DevelopmentListScene(UnderBar) {}

  /// Does what a row of that text does; nothing for other texts. It knows more texts than the list
  /// has rows: add one there when you need it.
  static void run(const QString& text);

 protected:
  void initialize() override;
  void fillLists() override;
};
