/*
 * Fills four fixed lines with times that haven't ended, and opens all of them in a scene on a tap.
 */
#include "ui/work/ScheduleWindow.h"

#include "platform/text/Text.h"
#include "scenes/common/WatchScheduleScene.h"
#include "util/DisplayStringUtil.h"
#include "zel/core/Director.h"

void ScheduleWindow::setUp() {
  View::setUp();
  showTimes();
  btnMore->sigTouch.add(this, [this] {
    Director::pushScene(make<WatchScheduleScene>(name_ + "のスケジュール", durations_));
  });
}

void ScheduleWindow::refresh(const QString& name, const Durations& durations) {
  durations_ = durations;
  // The durations above are replaced in any case, so the button's scene gets the new ones even
  // under the same name.
  if (std::exchange(name_, name) != name) showTimes();
}

void ScheduleWindow::showTimes() {
  std::vector<Duration> times = durations_.getNotEnded();
  for (size_t i = 0; i < 4; ++i) {
    auto line = find<Text>("tfTime" + QString::number(i + 1));
    line->setVisible(i < times.size());
    if (i < times.size())
      line->setText(DisplayStringUtil::date_MDYHMM(times[i].start) + "〜" +
                    DisplayStringUtil::date_HMM(times[i].end));
  }
}
