#pragma once

#include "model/player/ChangeValues.h"
#include "task/FutureTask.h"

class Scene;

/// Counts up the experience of a party, with a fanfare for each level that it passes, and then
/// shows what the last of them brings. The player's record already holds the new values.
class ShowAddValentineExpTask : public FutureTask {
 public:
  ShowAddValentineExpTask(const Ref<Scene>& scene, Ref<ChangeValues> changes);

 protected:
  void run(const Value& input) override;

 private:
  void countUp();
  void showBonuses();

  Scene& scene_;
  Ref<ChangeValues> changes_;
};
