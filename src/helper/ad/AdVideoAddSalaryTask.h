#pragma once

#include "task/FutureTask.h"

class ChangeValues;
class CofirnAdVideoWorkSalaryView;
class Scene;

/// Offers more pay for the last job for a video, in a window on that scene; completes when the
/// window has closed.
class AdVideoAddSalaryTask : public FutureTask {
 public:
  AdVideoAddSalaryTask(Scene* scene, int addTolmi);

 protected:
  void run(const Value&) override;

 private:
  void watch();
  void collect(const Future<Ref<ChangeValues>>& claim);
  void offerAgain();
  void close();
  void setBusy(bool busy);

  WeakRef<Scene> scene_;
  int addTolmi_;
  WeakRef<CofirnAdVideoWorkSalaryView> view_;
};
