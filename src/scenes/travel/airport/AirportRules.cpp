/*
 * Answers the airport's questions without keeping any state: what is listed and in which order,
 * how it is captioned, why an outing is refused and who may come along. The answers rest on the
 * player, the master data and the game clock at the moment of the call, so one given while drawing
 * may no longer hold when a button is pressed.
 */
#include "scenes/travel/airport/AirportRules.h"

#include "helper/player/DecoTutorialStatus.h"
#include "helper/wish/WishlistUtil.h"
#include "model/Master.h"
#include "util/DisplayStringUtil.h"
#include "zel/display/UiColor.h"
#include "zel/time/GameClock.h"
#include "zel/util/DateUtil.h"
#include "zel/util/StringUtil.h"

std::vector<Ref<TravelInfo>> AirportRules::destinations() {
  auto infos = Master::findAvailableOrSoonTravelInfo();
  if (DecoTutorialStatus::notDoneFirstTravel()) {
    // Until the first outing is done, only unlimited destinations are offered.
    std::erase_if(infos, [](const auto& info) { return info->isLimited(); });
  }
  std::ranges::sort(infos, [](const auto& a, const auto& b) {
    // Equal end dates are settled by id, which keeps the order the same on each visit.
    return a->getEndDate() != b->getEndDate() ? a->getEndDate() < b->getEndDate() : a->id < b->id;
  });
  return infos;
}

int AirportRules::getFontSize(const QString& name) {
  int width = StringUtil::getMultiByteLength(name);
  // Wider names get smaller type: a width of 20 gives 24, 21 gives 22, 23 gives 20, and 25 or more
  // gives 18.
  return width >= 25 ? 18 : width >= 23 ? 20 : width >= 21 ? 22 : 24;
}

AirportRules::Caption AirportRules::periodCaption(const TravelInfo& info) {
  QDateTime now = GameClock::now(), start = info.getStartDate(), end = info.getEndDate();
  // An end equal to now already counts as over.
  if (!info.isLimited() || end <= now) return {};
  bool endsToday = DateUtil::isSameDay(now, end);
  if (start <= now) {
    // On the last day the hour matters, before that the date is enough.
    QString last = endsToday ? DisplayStringUtil::date_HMM(end) : DisplayStringUtil::date_MD(end);
    return {last + "まで期間限定", UiColor::YELLOW};
  }
  // The start is still ahead here, so an end today means a start today as well, and the time alone
  // will do.
  QString first =
      endsToday ? DisplayStringUtil::date_HMM(start) : DisplayStringUtil::date_MDHMM(start);
  // This compares addresses: the period found is the first only if it points to the front of the
  // list. Later ones are announced as the next time.
  bool isFirstPeriod = info.durations.getCurrentOrNextOrLast() == info.durations.all.data();
  return {isFirstPeriod ? first + " 開始" : "次回 " + first + "〜", UiColor::LIGHT_PINK};
}

bool AirportRules::isOpen(const TravelInfo& info) {
  return !info.isLimited() ||
         Duration{info.getStartDate(), info.getEndDate()}.isDuring(GameClock::now());
}

// The first reason that applies is returned, so the order decides what the player reads: tutorial,
// what his creature is doing, the destination, and last the limits of the fare.
std::optional<QString> AirportRules::refusal(Fare fare, const TravelInfo& info) {
  const UserData& player = *UserData::viewer();
  if (fare == Fare::Kmoney && !DecoTutorialStatus::completeAll()) {
    return "今はまだこの機能は利用できません。";
  }
  if (player.isTraveling()) return player.pomulName + "は既におでかけ中です。";
  if (player.isWorking()) return player.pomulName + "はバイト中なので、おでかけできません。";
  if (!isOpen(info)) return "そこへは、いまはおでかけできません。";
  if (fare == Fare::Kmoney && !player.isKmoneyTravelAvailable()) {
    return QString(
               "Kマネーでおでかけに行けるのは1日%1回までです。今日は既に%1回行っています。\n(制限回数は午前0時にリセットされます)")
        .arg(Master::versions()->dailyKmoneyTravelLimit);
  }
  // Having exactly the miles needed is enough.
  if (fare == Fare::Mile && info.needMile > player.mile) {
    return "マイルがたりません。バイトをするとマイルをためることができます。";
  }
  if (fare == Fare::Free && !player.enableFreeTravel) return "無料おでかけは利用できません。";
  return std::nullopt;
}

QString AirportRules::kmoneyQuestion() {
  return QString(
             "%1Kマネーを使って、おでかけに行きますか？\n\n【Kマネーおでかけ回数】\n　今日行った回数: %2回\n　1日に行ける上限: %3回\n")
      .arg(Master::versions()->kmoneyTravelCost)
      .arg(UserData::viewer()->calcKmoneyTravelCount())
      .arg(Master::versions()->dailyKmoneyTravelLimit);
}

QString AirportRules::dailyCountText() {
  int rest =
      Master::versions()->dailyKmoneyTravelLimit - UserData::viewer()->calcKmoneyTravelCount();
  // With a limit of 3 and 1 outing made, 2 are left. Zero and less share the other text, so a
  // negative count is never shown.
  return rest > 0 ? QString("今日行ける回数: あと%1回").arg(rest) : "今日はもう行けません";
}

bool AirportRules::qualifies(const UserData& user) {
  // All three must hold; level 9 itself is enough.
  return user.id != UserData::ID_TEKIPOMUL && user.level >= CompanionLevel &&
         user.flags.get(FlagId::DECO_TUTORIAL_DONE_EXPLAIN_END);
}

QString AirportRules::wishedGiftsText(const Ref<UserData>& user, const TravelInfo& info) {
  constexpr int MostNamed = 4;
  auto wishes = WishlistUtil::getMaterialItemsWithoutHasItem(user, /*includeNeeds=*/true);
  QStringList names;
  for (const ItemAndWeight& gift : info.calcGiftRate()) {
    Ref<ItemInfo> item = gift.itemInfo();
    if (item && WishlistUtil::indexOf(wishes, item->id) >= 0) names << item->name;
  }
  // Six matches give the first four names, in the order of calcGiftRate.
  return names.isEmpty() ? QString() : "ほしいもの: " + names.mid(0, MostNamed).join("、");
}
