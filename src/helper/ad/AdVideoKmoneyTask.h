#pragma once

#include "helper/ad/VideoOfferTask.h"

class ChangeValues;
class MiniKurage;
class Scene;

/// Offers K-money for a video, in a window on that scene; completes when the window has closed.
/// The player can also hide the small jellyfish here.
class AdVideoKmoneyTask : public VideoOfferTask {
 public:
  /// The jellyfish that was tapped for it, if one was.
  explicit AdVideoKmoneyTask(Scene* scene, MiniKurage* kurage = nullptr);

 protected:
  void run(const Value&) override;

 private:
  void onRewarded(const PlayResult& result) override;
  void collect(const Future<Ref<ChangeValues>>& claim);
  void onDeclined() override;

  WeakRef<Scene> scene_;
  Ref<MiniKurage> kurage_;
};
