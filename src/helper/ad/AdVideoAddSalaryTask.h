#pragma once

#include "helper/ad/VideoOfferTask.h"

class ChangeValues;
class Scene;

/// Offers more pay for the last job for a video, in a window on that scene; completes when the
/// window has closed.
class AdVideoAddSalaryTask : public VideoOfferTask {
 public:
  AdVideoAddSalaryTask(Scene* scene, int addTolmi);

 protected:
  void run(const Value&) override;

 private:
  void onRewarded(const PlayResult& result) override;
  void collect(const Future<Ref<ChangeValues>>& claim);
  void onMissed() override { offerAgain(); }
  void onDeclined() override { close(); }
  void offerAgain();

  WeakRef<Scene> scene_;
  int addTolmi_;
};
