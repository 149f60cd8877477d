/*
 * Answers for the screens which guest is meant, whether he may be shown yet, how he looks and what
 * his levels bring. Guests come from the party service, and their descriptions from `getInfo`, for
 * which a fallback stands ready when it is null. `checkFoundGuest` decides for `nameOf` and
 * `refreshLevelView` whether the real name and level are used. Text and detail screen of a bonus
 * both start from `getLevelupBonusAsItemOrBonus`, and the parameter lists take the target event
 * from `PartyEventUtil`.
 */
#include "helper/party/GuestHelper.h"

#include "helper/party/PartyEventUtil.h"
#include "helper/party/PartyHelper.h"
#include "model/DebugConfig.h"
#include "model/Master.h"
#include "model/guest/PartyGuest.h"
#include "model/guest/PartyManager.h"
#include "scenes/guest/GuestCharaRoomScene.h"
#include "scenes/party/GuestLevelView.h"
#include "scenes/party/room/PartyRoomScene.h"
#include "scenes/room/Chara.h"
#include "script/ScriptRuntime.h"
#include "service/LoaderService.h"
#include "service/PartyService.h"
#include "service/Services.h"
#include "ui/image/LoaderWrapper.h"
#include "ui/reward/BonusItemDetailDisplay.h"
#include "util/FutureCreator.h"
#include "zel/core/Director.h"
#include "zel/display/Layouter.h"

namespace {

// Null entries are skipped, since lists built from `getGuestById` may hold them.
bool holdsGuest(const std::vector<Ref<Guest>>& guests, int id) {
  return std::ranges::any_of(guests,
                             [id](const Ref<Guest>& guest) { return guest && guest->id == id; });
}

}  // namespace

Ref<Guest> GuestHelper::currentGuest() {
  if (DebugConfig::isDevelopment && debugGuestId != -1) return $party().getGuestById(debugGuestId);
  // `getGuestChara` counts guests from 0, so talk target 3 is index 0 and target 5 is index 2.
  if (auto party = PartyHelper::partyRoomScene(); party && party->scriptRuntime) {
    // The creature and its two companions come first.
    if (auto chara = PartyHelper::getGuestChara(party->scriptRuntime->talkHelper->targetId() - 3)) {
      // A creature without guest data ends the search with null; the guest's own room is then not
      // asked.
      return chara->guest ? $party().getGuestById(chara->guest->guestId) : nullptr;
    }
  }
  auto room = Director::getScene<GuestCharaRoomScene>();
  return room ? room->guest() : nullptr;
}

std::vector<Ref<Guest>> GuestHelper::getAllGuest() {
  std::vector<Ref<Guest>> guests;
  // Nulls are kept, so that an index here still matches the one in `guestInfoList`.
  for (const auto& info : Master::partyManager()->guestInfoList)
    guests.push_back($party().getGuestById(info->id));
  return guests;
}

bool GuestHelper::checkFoundGuest(const Guest& guest) {
  // Without party data only the guests now at the party can count as found.
  const Ref<PartyData>& parties = $party().data();
  return (parties && parties->getGuestVisitCount(guest.id) > 0) ||
         holdsGuest(PartyHelper::getPlayingPartyGuests(), guest.id);
}

QString GuestHelper::nameOf(const Guest& guest) {
  Ref<GuestInfo> info = checkFoundGuest(guest) ? getInfo(guest) : nullptr;
  return info ? info->name : "？？？？？";
}

bool GuestHelper::checkFavoriteGuest(const Guest& guest) {
  return $party().data() && holdsGuest($party().data()->getFavoriteGuest(), guest.id);
}

Ref<LoaderWrapper> GuestHelper::createIconLoaderWrapper(const Guest& guest) {
  Ref<GuestInfo> info = getInfo(guest);
  return createIconLoaderWrapper(*(info ? info : make<GuestInfo>()));
}

Ref<LoaderWrapper> GuestHelper::createIconLoaderWrapper(const GuestInfo& guestInfo) {
  auto wrapper = LoaderWrapper::createIcon("icon_guest_" + guestInfo.iconSwf);
  // Half of the icon's side of 130 in each direction.
  wrapper->setMarkOffset({65, 65});
  wrapper->errorObj->setScale(2);
  return wrapper;
}

Ref<Loader> GuestHelper::createGuestLoader(const GuestInfo& guestInfo) {
  return $loader().createCharaLoader("guest_" + guestInfo.charaSwf);
}

Future<Ref<Loader>> GuestHelper::createGuestLoaderAsFuture(const GuestInfo& guestInfo) {
  return FutureCreator::loader(createGuestLoader(guestInfo));
}

void GuestHelper::refreshLevelView(GuestLevelView& view, const Guest& guest) {
  // Null both for a guest not yet found and for one without a description; either way the view
  // falls back to level 1 and the hidden name.
  Ref<GuestInfo> info = checkFoundGuest(guest) ? getInfo(guest) : nullptr;
  view.ctfLevel->setValue(info ? guest.level : 1);
  view.ctfName->setValue(nameOf(guest));
  Ref<PartyEventGuestInfo> part = guest.eventGuestInfo();
  view.ctfLevelMeter->setVisible(bool(part));
  view.meterLevel->setVisible(bool(part));
  // A guest with no part in the event has no highest level to measure against, so the meter stays
  // hidden and keeps its old values.
  if (!part) return;
  bool isMax = guest.level >= part->maxLevel;
  // A guest not yet found is shown at level 1, so the goal must be that of level 1 too.
  int goal = info ? guest.needNextLevelExp() : guest.getNeedExp(1);
  // With 30 points of 100 the text is "30/100" and the meter gets the same pair; at the highest
  // level it is "MAX" and a full meter of 100 out of 100.
  view.ctfLevelMeter->setValue(isMax ? "MAX" : QString("%1/%2").arg(guest.exp).arg(goal));
  view.meterLevel->initialize(isMax ? 100 : guest.exp, isMax ? 100 : goal);
}

GuestLevelUpBonus GuestHelper::getLevelupBonusAsItemOrBonus(const Guest& guest, int level) {
  Ref<GuestInfo> info = getInfo(guest);
  // Levels below 2 are raised to 2, so asking for level 0 or 1 gives the bonus of level 2.
  return info ? info->getLevelUpBonus(std::max(level, 2)) : GuestLevelUpBonus();
}

QString GuestHelper::getLevelupBonusAsString(const Guest& guest, int level) {
  auto [item, type] = getLevelupBonusAsItemOrBonus(guest, level);
  // An item wins over a bonus type. What has neither an item nor one of the two rewards below ends
  // at the last line.
  if (item) return item->displayName();
  if (type && type->reward == GuestBonusType::REWARD_ADD_NUM)
    return QString("お礼の個数%1個").arg(type->giftCandidateNum);
  if (type && type->reward == GuestBonusType::REWARD_ADD_SCORE)
    return QString("満足度スコアの基本点+%1").arg(type->addSatisfiedScore);
  return "レベル最大です";
}

Future<> GuestHelper::showBonusDetail(const Ref<Guest>& guest, int level,
                                      const Ref<Container>& container) {
  // `guest` is dereferenced here, so it must not be null.
  auto [item, type] = getLevelupBonusAsItemOrBonus(*guest, level);
  // A bonus that isn't an item is wrapped in one, so that a single display serves both kinds.
  if (!item) item = make<BonusItem>(type, guest);
  return BonusItemDetailDisplay::show(QString("レベル%1のボーナス").arg(level), item, container);
}

std::vector<QString> GuestHelper::getAllGuestParameterKey() {
  std::vector<QString> keys;
  for (const auto& info : Master::partyManager()->guestInfoList) {
    // The first appearance sets the place: keys A, B, A give A, B.
    if (std::ranges::count(keys, info->paramKey) == 0) keys.push_back(info->paramKey);
  }
  return keys;
}

std::vector<QString> GuestHelper::getDisplayParameterKey() {
  std::vector<QString> keys = getAllGuestParameterKey();
  // The theme is empty without a target event, and then nothing is added.
  if (QString theme = PartyEventUtil::targetEventParam(); !theme.isEmpty()) keys.push_back(theme);
  return keys;
}

std::vector<ItemParameter> GuestHelper::toKeyAndValues(const std::map<QString, int>& values,
                                                       bool withoutMainParameter) {
  std::vector<QString> valid = PartyEventUtil::getValidParameters();
  if (withoutMainParameter) std::erase(valid, PartyEventUtil::targetEventParam());
  std::vector<ItemParameter> parameters;
  // The result follows the map's key order, not the order in `valid`. With totals a=4, b=0, c=7
  // and valid keys c, b it is b=0, c=7: a value of zero is kept.
  for (const auto& [key, value] : values) {
    if (std::ranges::count(valid, key) > 0) parameters.push_back({key, value});
  }
  return parameters;
}

std::vector<ItemParameter> GuestHelper::extractHigherParameter(int rank,
                                                               std::vector<ItemParameter>& kvs) {
  // Stable, so that parameters of equal value keep the order in which they came.
  std::ranges::stable_sort(kvs, std::greater(), &ItemParameter::value);
  // A rank below 0 takes nothing, and one beyond the size takes all. Values 5, 9, 7 with rank 2
  // return 9, 7 and leave 5.
  auto end = kvs.begin() + std::clamp(rank, 0, int(kvs.size()));
  std::vector<ItemParameter> highest(kvs.begin(), end);
  // Only after the copy, because erasing makes `end` invalid.
  kvs.erase(kvs.begin(), end);
  return highest;
}
