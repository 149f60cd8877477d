#pragma once

#include "model/Duration.h"
#include "platform/art/View.h"
#include "zel/ui/component/TmButton.h"

/// The next four times at which a job or an outing is open, and a button to all of them.
class ScheduleWindow : public ViewOf<ScheduleWindow> {
 public:
  static constexpr auto File = "ui/work/schedule_box.svg";

  ScheduleWindow() = default;
  ScheduleWindow(QString name, Durations durations)
      : name_(std::move(name)), durations_(std::move(durations)) {}

  /// Under the same name as before, the lines stay as they are.
  void refresh(const QString& name, const Durations& durations);

  Part<TmButton> btnMore{this, "btnMore"};

 protected:
  void setUp() override;

 private:
  void showTimes();

  QString name_;
  Durations durations_;
};
