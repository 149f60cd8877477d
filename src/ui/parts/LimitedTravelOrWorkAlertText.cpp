#include "ui/parts/LimitedTravelOrWorkAlertText.h"

#include "model/Master.h"
#include "platform/art/Art.h"
#include "platform/time/Clock.h"
#include "ui/work/WorkButton.h"
#include "util/DisplayStringUtil.h"
#include "zel/display/UiColor.h"
#include "zel/display/text/FTETextFieldBuilder.h"
#include "zel/time/GameClock.h"
#include "zel/util/DateUtil.h"

namespace {

struct When {
  QString text;
  bool isOpen = false;
};

When describe(const Durations& durations) {
  const Duration* period = durations.getCurrentOrNextOrLast();
  if (!period) return {};
  QDateTime now = GameClock::now();
  auto at = [&](const QDateTime& date) {
    return DateUtil::isSameDay(date, now) ? DisplayStringUtil::date_HMM(date)
                                          : DisplayStringUtil::date_MDHMM(date);
  };
  if (period->isDuring(now)) return {at(period->end) + "まで", true};
  if (period == &durations.all.front()) return {at(period->start) + "から"};
  return {"次回" + DisplayStringUtil::date_HMM(period->start) + "から"};
}

}  // namespace

void LimitedTravelOrWorkAlertText::setUp() {
  MSprite::setUp();
  When when = describe(durations_);
  double y = 0;
  for (const QString& line : {name_, when.text}) {
    auto text = FTETextFieldBuilder::build(line)
                    .width(FIELD_WIDTH)
                    .size(22)
                    .bold()
                    .alignRight()
                    .autoSize()
                    .color(when.isOpen ? 0xFF0000 : UiColor::TEXT_BROWN)
                    .border(0xFFFFFF, 4)
                    .y(std::exchange(y, 28))
                    .addTo(Ref(this));
    textWidth_ = std::max(textWidth_, text->textWidth());
  }
}

void LimitedTravelOrWorkAlertText::onAddedToStage() {
  MSprite::onAddedToStage();
  if (!std::exchange(begun_, true)) Clock::next(this, &LimitedTravelOrWorkAlertText::addIcon);
}

void LimitedTravelOrWorkAlertText::addIcon() {
  Ref<WorkInfo> work = Master::getWorkInfoById(workId_);
  Ref<Node> icon = work ? WorkButton::createPicture(work, 52)
                        : Ref<Node>(Art::make("ui/limited.svg#IconAirplane"));
  addChild(icon);
  icon->setPosition(FIELD_WIDTH - textWidth_ - 60, 2);
  sigReady.dispatch();
}
