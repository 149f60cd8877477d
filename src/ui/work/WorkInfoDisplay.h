#pragma once

#include "model/activity/Work.h"
#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "util/DisplayStringUtil.h"

/// A job's time, pay, miles and fatigue in one line, as they are at its first rank.
class WorkInfoDisplay : public ViewOf<WorkInfoDisplay> {
 public:
  static constexpr auto File = "ui/work/facts.svg";

  static Ref<WorkInfoDisplay> create(const WorkInfo& work) {
    auto display = make<WorkInfoDisplay>();
    display->tfTime->setText(DisplayStringUtil::time(work.workMin));
    display->tfTolmi->setText(QString::number(work.salary));
    display->tfMile->setText(QString::number(work.bonusMile));
    display->tfFatigue->setText(DisplayStringUtil::increaseAndDecreaseValue(work.addFatigue));
    return display;
  }

 private:
  Part<Text> tfTime{this, "tfTime"}, tfTolmi{this, "tfTolmi"}, tfMile{this, "tfMile"},
      tfFatigue{this, "tfFatigue"};
};
