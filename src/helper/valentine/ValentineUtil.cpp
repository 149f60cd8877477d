/*
 * Answers questions about the valentine event from $v2018(), where master() holds the event's
 * tables and data() the player's part. Either can be null before loading. Some methods test for
 * that, but others, such as foundGuestNum() and transitPartyGiftListScene(), use them directly, so
 * screens that need those should open through openWhenLoaded().
 */
#include "helper/valentine/ValentineUtil.h"

#include "helper/item/ItemInfoUtil.h"
#include "helper/item/ItemUtil.h"
#include "helper/party/GuestHelper.h"
#include "model/Master.h"
#include "model/PerRun.h"
#include "model/player/ChangeValues.h"
#include "model/player/UserData.h"
#include "platform/base/App.h"
#include "scenes/travel/gift/GiftItemScene.h"
#include "ui/component/CachedTextField.h"
#include "ui/component/Meter.h"
#include "ui/dialog/TamveloDialog.h"
#include "util/DisplayErrorUtil.h"
#include "util/waiting/HandleFutureUtil.h"
#include "zel/core/Director.h"

void ValentineUtil::openWhenLoaded(std::function<void()> open) {
  auto isLoaded = [] { return $v2018().master() && $v2018().data(); };
  if (isLoaded()) return open();
  HandleFutureUtil::syncNormal($v2018().init()).then(run(), [isLoaded, open = std::move(open)] {
    // Asked again because the loading can succeed without bringing both; then the player reads
    // that the event is over.
    if (isLoaded()) return open();
    DisplayErrorUtil::show(Error("バレンタインイベントは終了しました。"));
  });
}

void ValentineUtil::refreshValentineLevelView(Container& view) {
  const Ref<V2018>& data = $v2018().data();
  if (!data || !$v2018().master()) return;
  // At the highest level, or above it, the text is "MAX" and the meter gets 100 of 100. Below it,
  // 30 points of 120 show as "30 / 120" and fill a quarter.
  bool isMax = $v2018().master()->maxLevel() <= data->level;
  view.find<CachedTextField>("ctfLevel")->setValue(data->level);
  view.find<CachedTextField>("ctfLevelMeter")
      ->setValue(isMax ? "MAX" : QString("%1 / %2").arg(data->exp).arg(data->needExp));
  view.find<Meter>("meterLevel")->initialize(isMax ? 100 : data->exp, isMax ? 100 : data->needExp);
}

// Items.

const std::vector<int> ValentineUtil::VALENTINE_ITEM_IDS{
    1320,  1321,  3270,  4308,  5256,  6284,  11239, 11240, 11241, 11242, 11243, 11244, 11245,
    11246, 11247, 11248, 11249, 13510, 13511, 13512, 13513, 13514, 13515, 13516, 13517, 13518,
    13519, 13520, 13521, 13522, 13523, 10035, 10036, 10037, 10038, 10039, 10040};

QString ValentineUtil::getParameterKey(const ItemInfo& info) {
  auto params = info.getParams();
  // Among equals the first wins: with unlock levels 1, 5 and 5 it's the second parameter. Without
  // parameters the result is the end, which mustn't be read.
  auto last = std::ranges::max_element(
      params, {}, [](const auto& param) { return ItemParameter::getUnlockLevel(param.first); });
  return last == params.end() ? QString() : last->first;
}

std::vector<Ref<Item>> ValentineUtil::getHaveUsableItemsAsArray(
    const std::vector<Ref<ItemInfo>>& infos, int num) {
  auto items = ItemUtil::getHaveItemsAsArray(infos, num);
  std::erase_if(items, [](const Ref<Item>& item) { return !hasParameter(*item->itemInfo()); });
  return items;
}

int ValentineUtil::getMakeItemTotalNums() {
  int total = 0;
  for (int id : VALENTINE_ITEM_IDS) {
    // An id that the catalogue doesn't know counts as nothing.
    if (Ref<ItemInfo> info = Master::getItemInfoById(id))
      total += ItemInfoUtil::getHaveItemNum(*info);
  }
  return total;
}

void ValentineUtil::showHelpAfterMakingIfNeed(int itemId) {
  constexpr int FromLevel = 10;
  constexpr auto Title = "バレンタインイベント ヒント";
  if (!isInperiod() || !$v2018().data() || UserData::viewer()->level < FromLevel) return;
  if (std::ranges::count(VALENTINE_ITEM_IDS, itemId) == 0) return;
  // With 4 made, 2 placed still bring the hint, as 2 * 2 <= 4, but 3 don't. The very first item
  // brings it even when placed, and from 7 on it no longer comes. The total is what he has now, so
  // giving items away lowers it.
  if (!needsHelpAfterMaking(getMakeItemTotalNums(), partyRoomDecoLayout().getPlacedTotalNum()))
    return;

  TamveloDialog::showAlert(
      Title,
      "製造したアイテムは、自分の部屋ではなくパーティールームに配置してみましょう。\n\n"
      "パーティールームにバレンタインアイテムを配置すると『バレンタインらしさ』がアップし、新しいゲストが部屋にやってくるようになります。")
      .then(app(), [] {
        // The second hint waits for the first, so the two never lie on top of each other.
        TamveloDialog::showAlert(
            Title,
            "いろいろなゲストをまねいて、経験値をためてみましょう。\n\n"
            "バレンタインレベルがアップすると、パーティーのおみやげでもらえるアイテムがグレードアップします。");
      });
}

// The room.

std::vector<ItemParameter> ValentineUtil::toKeyAndValues(const std::map<QString, int>& boosted,
                                                         const std::map<QString, int>& raw,
                                                         bool skipValentine) {
  std::vector<ItemParameter> parameters;
  for (const auto& [key, value] : boosted) {
    if (key.isEmpty() || (skipValentine && key == V2018RoomStatus::VALENTINE)) continue;
    // A boosted 120 over a raw 100 gives the value 120 with a bonus of 20. A key that is missing
    // from the raw values gets the bonus 0, not its whole value.
    parameters.push_back({key, value, raw.contains(key) ? value - raw.at(key) : 0});
  }
  return parameters;
}

std::vector<ItemParameter> ValentineUtil::strongestParameters(const V2018RoomStatus& status) {
  // The valentine points are left out here by the default of skipValentine, so they can't take one
  // of the four places.
  auto all = toKeyAndValues(status.effectedParamValues, status.paramValues);
  return GuestHelper::extractHigherParameter(4, all);
}

// The party and its guests.

Ref<TravelInfo> ValentineUtil::partyTravelInfo() {
  return Master::getTravelInfoById(TravelInfo::ID_V2018_TRAVEL);
}

void ValentineUtil::transitPartyGiftListScene(int atLevel, PopCallback onClosed) {
  // A level without a row still opens the scene, with an empty list of gifts.
  Ref<V2018LevelInfo> row = $v2018().master()->getLevelInfo(atLevel);
  QString title =
      partyTravelInfo()->name + "LV" + QString::number(atLevel) + "で入手できるおみやげ";
  Director::pushScene(make<GiftItemScene>(row ? row->giftRate : TravelInfo::Gifts(), title), {},
                      std::move(onClosed));
}

bool ValentineUtil::isContainsValentineValues(const ChangeValues& changes) {
  return changes.v2018Exp.isChanged();
}

int ValentineUtil::getGuestCount(const V2018GuestInfo& guest) {
  const Ref<V2018>& data = $v2018().data();
  // A guest who has never come has no entry in the counter, and at() would throw for him.
  return data && data->guestCounter.contains(guest.id) ? data->guestCounter.at(guest.id) : 0;
}

std::optional<int> ValentineUtil::getMinValentinePoint(const V2018GuestInfo& guest) {
  // The minimum of an empty range is undefined, so this test has to come first. With weights that
  // start at 300, 50 and 120, the answer is 50.
  if (guest.visitWeights.empty()) return {};
  return std::ranges::min(guest.visitWeights, {}, &V2018GuestVisitWeight::start).start;
}

int ValentineUtil::foundGuestNum() {
  // Goes through the table of guests and not the counter, so the result can't exceed
  // guestTotalNum().
  return int(std::ranges::count_if($v2018().master()->guests,
                                   [](const auto& guest) { return getGuestCount(*guest) > 0; }));
}
