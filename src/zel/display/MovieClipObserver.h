#pragma once

#include <QString>

#include "async/Future.h"
#include "platform/clip/Clip.h"
#include "zel/core/InvisibleActor.h"

/// Watches a clip that plays by itself, once a frame. Add it to a scene or to the director: it sees
/// nothing before. A scene's scripts share one, and start it anew for each wait.
class MovieClipObserver : public InvisibleActor {
 public:
  /// The clip is on its last frame, or on the same frame as at the last look: a clip that stands
  /// still is reported in every frame.
  Signal<> sigCompletePlay;
  Signal<QString> sigChangeLabel;
  Signal<int> sigReachFrame;  // in every frame that the clip spends there

  void startObserve(Ref<Clip> clip, int frame = -1);
  /// The listeners of the first two signals go, too.
  void stopObserve();

  /// Waits until the clip has come to its end so many times, or to that frame. Fails when the clip
  /// leaves the stage first.
  static Future<> simpleObserve(const Ref<Clip>& clip, int frame = -1, int count = 1);

 private:
  void check();

  Ref<Clip> target_;
  int lastFrame_ = 0;
  int frame_ = 0;
  QString lastLabel_;
};
