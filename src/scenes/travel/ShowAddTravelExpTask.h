#pragma once

#include "task/FutureTask.h"

class ChangeValues;
class Scene;

/// A small window in which the outings' level fills by what the last one has brought. It shows
/// nothing without a gain, or at the highest level.
class ShowAddTravelExpTask : public FutureTask {
 public:
  ShowAddTravelExpTask(Scene& scene, Ref<ChangeValues> changes);
  ~ShowAddTravelExpTask() override;

 protected:
  void run(const Value& input) override;

 private:
  Scene& scene_;
  Ref<ChangeValues> changes_;
};
