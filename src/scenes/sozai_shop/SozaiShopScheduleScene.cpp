/*
 * Fills a weekly table with the lottery's materials and their chances, starting from today by the
 * game's clock. For each of seven consecutive days it asks the master data for a lineup, puts it
 * into the group of that weekday and labels the group with its date. Seven days in a row cover
 * each weekday once, so no group is filled twice.
 */
#include "scenes/sozai_shop/SozaiShopScheduleScene.h"

#include "model/Master.h"
#include "model/MiniMaster.h"
#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "scenes/sozai_shop/SozaiDetailWindow.h"
#include "ui/item/ItemIconButton.h"
#include "util/DisplayStringUtil.h"
#include "zel/core/Director.h"
#include "zel/time/GameClock.h"
#include "zel/ui/component/TmButton.h"
#include "zel/util/DateUtil.h"

class SozaiShopScheduleSceneView : public ViewOf<SozaiShopScheduleSceneView> {
 public:
  static constexpr auto File = "sozai_shop/schedule.svg";

  Part<TmButton> btnClose{this, "btnClose"};

  /// 0 for Sunday.
  Ref<Container> day(int dayOfWeek) {
    return find<Container>("sozaiView" + QString::number(dayOfWeek));
  }
};

namespace {

void showLineupOfDay(Container& day, const BottaItems& lineup) {
  constexpr int Places = 6, IconSize = 54;
  std::vector<double> percents = lineup.getPercents();
  // At most six materials fit. One without item data is skipped but keeps its place, so the
  // percentages still match the labels, which count from 1.
  for (int i = 0; i < std::min<int>(Places, lineup.items.size()); ++i) {
    Ref<ItemInfo> material = lineup.items[i].itemInfo();
    if (!material) continue;
    auto rate = day.find<Text>("tfRate" + QString::number(i + 1));
    rate->setText(QString::number(percents[i]) + "%");
    auto icon = make<ItemIconButton>(material, IconSize, ItemIconOptions(), 4, 10);
    // Centres the icon over its percentage: a label 80 wide moves it (80 - 54) / 2 = 13 to the
    // right.
    icon->setPosition(rate->x() + (rate->style().width - IconSize) / 2, 22);
    icon->sigTouch.add(icon.get(), [material] { SozaiDetailWindow::show(material); });
    day.addChild(icon);
  }
}

}  // namespace

void SozaiShopScheduleScene::initialize() {
  auto view = addChild(make<SozaiShopScheduleSceneView>());
  view->btnClose->sigTouch.add(this, [] { Director::popScene(); });

  constexpr int DayBegins = BottaItems::DAY_BEGINS;
  QDateTime now = GameClock::now();
  for (int days = 0; days < 7; ++days) {
    if (auto lineup = Master::miniMaster()->getBottaItems(now, days)) {
      showLineupOfDay(*view->day(lineup->dayOfWeek), *lineup);
    }
    QDateTime moment = DateUtil::addDay(now, days);
    // The shop's day starts DayBegins hours after midnight, so the hours before that belong to the
    // previous date. If it were 4, three o'clock on the 10th would be labelled as the 9th. The
    // label is set even when the day has no lineup.
    QDateTime date = moment.addSecs(-DayBegins * 3600);
    auto label = view->day(DateUtil::dayOfWeekInJapan(moment, DayBegins))->find<Text>("tfDate");
    label->setText(days == 0 ? "今日" : DisplayStringUtil::date_MD(date));
    label->setColor(days == 0 ? 0xFFFF00 : 0xFFFFFF);
  }
}
