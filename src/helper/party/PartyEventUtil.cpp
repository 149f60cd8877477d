/*
 * Works out what the screens show about the target event: its guests, items, parameters and
 * certificates. Most methods read the event through `targetOrEmpty`, so that their loops simply
 * find nothing when there is no target. The player's progress comes from `PartyHelper`, the number
 * of his items from his own data. The unlock levels of parameters feed both the level that an item
 * needs and the choice of its main parameter. The two neighbour rooms at the end go by the party
 * manager's current event instead of the target.
 */
#include "helper/party/PartyEventUtil.h"

#include "helper/item/ItemInfoUtil.h"
#include "helper/item/RecipeUtil.h"
#include "helper/party/PartyHelper.h"
#include "helper/reward/CertUtil.h"
#include "model/Lookups.h"
#include "model/guest/PartyManager.h"
#include "model/itemInfo/equipment/ItemInfoClothes.h"
#include "model/player/ClientStatus.h"
#include "service/PartyService.h"

namespace {

/// An empty event stands in for none.
Ref<PartyEventInfo> targetOrEmpty() {
  Ref<PartyEventInfo> event = PartyEventInfoLocator::targetEventInfo();
  return event ? event : make<PartyEventInfo>();
}

}  // namespace

// Guests.

int PartyEventUtil::guestTotalNum() {
  return static_cast<int>(targetOrEmpty()->guests.size());
}

int PartyEventUtil::foundGuestNum() {
  // Uses the same count as the screens, so a guest on his first visit already counts while the
  // party goes on.
  auto hasCome = [](const auto& guest) { return getVisitCountDuringEvent(guest->guestId) > 0; };
  return static_cast<int>(std::ranges::count_if(targetOrEmpty()->guests, hasCome));
}

int PartyEventUtil::getVisitCountDuringEvent(int guestId) {
  Ref<PartyEventData> progress = PartyHelper::currentEventData();
  // A negative count is raised to 0, so that it can't cancel the visit added below.
  int count = progress ? std::max(countOf(progress->guestVisitCount, guestId), 0) : 0;
  // The visit in progress is added to the recorded ones: 2 recorded and one now make 3.
  for (const auto& guest : PartyHelper::getPlayingPartyGuests()) count += guest->id == guestId;
  return count;
}

std::vector<Ref<GuestInfo>> PartyEventUtil::getEventGuests(const QString& parameter) {
  Ref<PartyEventInfo> event = targetOrEmpty();
  std::vector<Ref<GuestInfo>> guests;
  for (const auto& part : event->guests) {
    Ref<GuestInfo> info = GuestInfo::getGuestById(part->guestId);
    // Guests without a description are left out, so the list can be shorter than `guestTotalNum`
    // even when no parameter is asked for.
    if (info && (parameter.isEmpty() || info->paramKey == parameter)) guests.push_back(info);
  }
  return guests;
}

std::vector<Ref<GuestReward>> PartyEventUtil::getEventGuestReward(const GuestInfo& info) {
  Ref<PartyEventGuestInfo> part = info.getCurrentEventGuestInfo();
  return part ? part->rewards : std::vector<Ref<GuestReward>>();
}

int PartyEventUtil::calcDropStatisfied(const GuestReward& reward) {
  // The index of a weight is the grade: weights 0, 0, 5, 3 give 2. An empty list, or one without a
  // positive weight, gives -1.
  auto first = std::ranges::find_if(reward.weights, [](int weight) { return weight > 0; });
  return first == reward.weights.end() ? -1 : static_cast<int>(first - reward.weights.begin());
}

// Items.

std::vector<Ref<Item>> PartyEventUtil::getEventItems(bool /*includeLocked*/) {
  std::vector<Ref<Item>> items;
  for (const auto& info : Master::itemInfoManager()->findItemInfoBySeries("クリスマス2018")) {
    // Things he has none of stay in the list, because `doneCompleteItem` must see them to answer
    // no.
    items.push_back(Item::create(info->id, ItemInfoUtil::getHaveItemNum(*info)));
  }
  return items;
}

bool PartyEventUtil::doneCompleteItem() {
  return std::ranges::all_of(getEventItems(true), [](const auto& item) { return item->num > 0; });
}

std::vector<Ref<Item>> PartyEventUtil::getMakableEventItems() {
  std::vector<Ref<Item>> items;
  for (const auto& info : Master::itemInfoManager()->findItemInfoByParam(targetEventParam())) {
    Ref<ItemInfoRecipe> recipe = Master::getRecipeByItemInfo(*info);
    // Things without a recipe are passed over before the recipe is dereferenced.
    if (!recipe || !RecipeUtil::isMakable(*recipe)) continue;
    items.push_back(UserData::viewer()->getOrCreateItem(*info));
  }
  return items;
}

bool PartyEventUtil::checkRecommend(int itemId) {
  Ref<PartyEventInfo> event = PartyEventInfoLocator::targetEventInfo();
  return event && std::ranges::count(event->recommendItems, itemId) > 0 &&
         UserData::viewer()->countItem(itemId) == 0;
}

bool PartyEventUtil::enableAtPartyRoom(const ItemInfo& itemInfo) {
  // The simple floor and wall are allowed whatever the event; other items need at least one
  // parameter that counts in it.
  return itemInfo.id == ItemInfoUtil::ITEM_ID_SIMPLE_PARTY_FLOOR ||
         itemInfo.id == ItemInfoUtil::ITEM_ID_SIMPLE_PARTY_WALL ||
         !itemInfo.getValidParams().empty();
}

int PartyEventUtil::getNeedEventLevelForUseItem(const ItemInfo& itemInfo, bool isFriend) {
  int level = 1;
  if (!PartyEventInfoLocator::targetEventInfo()) return level;
  for (const auto& [key, value] : itemInfo.getValidParams()) {
    // The highest unlock level wins: parameters from levels 2 and 4 give 4. The -1 of one that no
    // level brings never lowers the result, which starts at 1.
    level = std::max(level, getParameterUnlockLevel(key));
  }
  const auto* clothes = dynamic_cast<const ItemInfoClothes*>(&itemInfo);
  // The clothes' own level matters just for a companion, and only if their main parameter is the
  // theme.
  bool isOfTheme = isFriend && clothes && getParameterKey(itemInfo) == targetEventParam();
  return isOfTheme ? std::max(level, clothes->needEventLevel) : level;
}

// Parameters.

QString PartyEventUtil::targetEventParam() {
  return targetOrEmpty()->param;
}

std::vector<QString> PartyEventUtil::getValidParameters(const Ref<PartyEventInfo>& event) {
  // An event passed in goes before the target; the default null asks for the target.
  Ref<PartyEventInfo> asked = event ? event : PartyEventInfoLocator::targetEventInfo();
  return asked ? asked->validParameters() : std::vector<QString>();
}

int PartyEventUtil::getParameterUnlockLevel(const QString& paramKey) {
  Ref<PartyEventInfo> event = targetOrEmpty();
  for (const auto& row : event->levels) {
    // The first matching row decides, so should a parameter be listed twice, the earlier row
    // counts.
    if (row->availableParam == paramKey) return row->level;
  }
  return -1;
}

QString PartyEventUtil::getParameterKey(const ItemInfo& itemInfo) {
  // Kept in a local, because `last` points into it until the key has been copied out.
  const std::map<QString, int> params = itemInfo.getParams();
  // With unlock levels 1, 3 and -1 the key of level 3 is chosen. Among equals the first in key
  // order wins, also when all are -1.
  auto last = std::ranges::max_element(
      params, {}, [](const auto& param) { return getParameterUnlockLevel(param.first); });
  return last == params.end() ? QString() : last->first;
}

// Certificates.

bool PartyEventUtil::doneCompleteCerts() {
  // An event without certificates counts as complete, as does having no target.
  return std::ranges::all_of(targetOrEmpty()->certIds, CertUtil::hasCert);
}

Ref<CertInfo> PartyEventUtil::getNextReccomendCert() {
  Ref<PartyEventInfo> event = targetOrEmpty();
  // A certificate with no known rest counts as 0 and so goes before those with levels still to
  // gain.
  auto rest = [](const CertInfo& cert) { return CertUtil::restGuestLevel(cert).value_or(0); };
  Ref<CertInfo> nearest;
  for (int id : event->certIds) {
    Ref<CertInfo> cert = Master::getCertInfoById(id);
    if (!cert || CertUtil::hasCert(id)) continue;
    // Returned at once, even if a nearest level certificate has been noted already.
    if (cert->isAchieveCondition("ConditionPartyEventVisitGuests")) return cert;
    if (!cert->isAchieveCondition("ConditionMaxGuestLevel")) continue;
    // Strictly less, so the earlier one stays on a tie: rests 4, 2, 2 give the second.
    if (!nearest || rest(*cert) < rest(*nearest)) nearest = cert;
  }
  return nearest;
}

bool PartyEventUtil::enableAccessNormalTekiRoom() {
  // Open whenever the other room is, and besides that until his tutorial has been completed.
  return enableAccessNormalKurageRoom() ||
         !ClientStatus::instance().getFlag(ClientFlagId::COMPLETE_TEKI_TUTORIAL);
}

bool PartyEventUtil::enableAccessNormalKurageRoom() {
  // During an event the room stays open for players who haven't unlocked parties yet.
  return !Master::partyManager()->getCurrentEventInfo() || !PartyHelper::isUnlockParty();
}
