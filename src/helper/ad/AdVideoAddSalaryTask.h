#pragma once

#include "task/FutureTask.h"

class ChangeValues;
class CofirnAdVideoWorkSalaryView;
class InvisibleActor;
class Scene;

/// Offers more pay for the last job for a video, in a window on that scene; completes when the
/// window has closed.
class AdVideoAddSalaryTask : public FutureTask {
 public:
  AdVideoAddSalaryTask(Scene* scene, int addTolmi);

  void dropCallbacks() override;

 protected:
  void run(const Value&) override;

 private:
  void watch();
  void collect(const Future<Ref<ChangeValues>>& claim);
  void offerAgain();
  void close();
  void startKeepingTouch();
  void stopKeepingTouch();
  void lockTab(bool lock);

  WeakRef<Scene> scene_;
  int addTolmi_;
  WeakRef<CofirnAdVideoWorkSalaryView> view_;
  Ref<InvisibleActor> touchKeeper_;
  bool isTabLocked_ = false;
};
