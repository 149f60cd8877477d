#pragma once

#include "model/reward/CertInfo.h"
#include "platform/art/View.h"

class ItemDisplay;

/// A certificate as the next goal: what to do, how much is left, and what it brings.
class NextGoalPanelDisplay : public ViewOf<NextGoalPanelDisplay> {
 public:
  static constexpr auto File = "ui/guide/next_goal.svg";

  void show(const CertInfo& cert);
  void dispose() override;

 private:
  void showGoal(const CertInfo& cert);
  void showReward(const CertInfo& cert);

  Part<Text> tfGoal{this, "tfGoal"}, tfGoal2{this, "tfGoal2"}, tfRest{this, "tfRest"};
  Part<Node> tfNewMakeItem{this, "tfNewMakeItem"};
  Ref<Node> itemRow_;
};
