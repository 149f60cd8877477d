#pragma once

#include "task/ShowDisplayObjectTask.h"

/// Explains the appraisal, with the present that the running contest gives for it.
class ShowContestBonusExplainTask : public ShowDisplayObjectTask {
 public:
  explicit ShowContestBonusExplainTask(Ref<Container> container)
      : ShowDisplayObjectTask(nullptr, std::move(container), true) {}

 protected:
  void run(const Value& input) override;
  void onGone() override { dispObj->dispose(); }
};
