/*
 * Sorts the periods that have not ended into days and shows them a page at a time. The grouping is
 * done once, on opening; the arrows then call showPage, which fills the same rows again from
 * days_. A period that runs past midnight is listed under the day on which it starts.
 */
#include "scenes/common/WatchScheduleScene.h"

#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "ui/list/PagePosition.h"
#include "util/DisplayStringUtil.h"
#include "zel/core/Director.h"
#include "zel/display/text/FTETextFieldBuilder.h"
#include "zel/ui/component/TmButton.h"
#include "zel/util/DateUtil.h"

class WatchScheduleSceneView : public ViewOf<WatchScheduleSceneView> {
 public:
  static constexpr auto File = "ui/work/schedule.svg";
  Part<TmButton> cursorLeft{this, "cursorLeft"}, cursorRight{this, "cursorRight"},
      btnClose{this, "btnClose"};
  Part<Text> tfPage{this, "tfPage"};
};

WatchScheduleScene::WatchScheduleScene(QString title, Durations durations)
    : title_(std::move(title)), durations_(std::move(durations)) {}

WatchScheduleScene::~WatchScheduleScene() = default;

void WatchScheduleScene::initialize() {
  view_ = addChild(make<WatchScheduleSceneView>());
  FTETextFieldBuilder::build(title_)
      .width(584)
      .size(30)
      .bold()
      .autoSize()
      .color(0xFFFFFF)
      .pos(16, 18)
      .addTo(this);
  for (const Duration& time : durations_.getNotEnded()) {
    // Compares with the last group alone, so the periods must come in order of their start, or a
    // day would appear twice. Each group gets its first period at once, which keeps back().back()
    // valid.
    if (days_.empty() || !DateUtil::isSameDay(days_.back().back().start, time.start))
      days_.emplace_back();
    days_.back().push_back(time);
  }
  view_->cursorLeft->sigTouch.add(this, [this] { showPage(page_ - 1); });
  view_->cursorRight->sigTouch.add(this, [this] { showPage(page_ + 1); });
  view_->btnClose->sigTouch.addOnce(this, [] { Director::popScene(); });
  showPage(0);
}

void WatchScheduleScene::showPage(int page) {
  page_ = page;
  for (int row = 0; row < DAY_PER_PAGE; ++row) {
    QString number = QString::number(row + 1);
    // Page 1, row 2 is day 1 * 4 + 2 = 6. On the last page the rows beyond the last day are
    // hidden.
    size_t day = page * DAY_PER_PAGE + row;
    view_->find("day" + number)->setVisible(day < days_.size());
    if (day >= days_.size()) continue;
    QString times;
    for (const Duration& time : days_[day]) {
      times += DisplayStringUtil::date_HMM(time.start) + "〜" +
               DisplayStringUtil::date_HMM(time.end) + "　";
    }
    view_->find<Text>("tfDay" + number)
        ->setText(DisplayStringUtil::date_MDY(days_[day].front().start));
    auto field = view_->find<Text>("tfTime" + number);
    field->setMultiline(true);
    field->setText(times);
    // Centres the text on y 52, so it has to follow setText: a text 40 high goes to 52 - 20 = 32.
    field->setY(std::round(52 - field->textHeight() / 2));
  }
  PagePosition::of(page, days_.size(), DAY_PER_PAGE)
      .atLeastOne()
      .show(*view_->cursorLeft, *view_->cursorRight, *view_->tfPage);
}
