#pragma once

#include <QString>

#include "platform/clip/Clip.h"
#include "zel/core/InvisibleActor.h"

/// Tells a character when the action that it plays is over, and keeps its clip from running on into
/// the next one. It looks after all other actors of the scene have had their step.
class CharaClipObserver : public InvisibleActor {
 public:
  Signal<> sigEndOfLabel;

  /// Watches the clip's present label. One that is a single frame long ends at once.
  void startObserve(Ref<Clip> clip);
  void stopObserve();  // the listeners go, too

 protected:
  void setUp() override;

 private:
  void check();

  Ref<Clip> clip_;
  QString label_;
  int endFrame_ = 0;
};
