/*
 * Answers questions about the player's party data and tells the server what he does with his
 * guests. Questions read the last answer through `data()`, which doesn't fetch, so `getData` or
 * `setData` has to come first; until then they give null, false or an empty list. Calls that
 * change a guest, a flag or the room change that answer in place once the server has replied.
 * `stroke`, `completeParty` and `expandGiftBagSize` also apply the changes of their result, while
 * the other outcomes are passed on unapplied.
 */
#include "service/PartyService.h"

#include "async/Futures.h"
#include "model/Master.h"
#include "model/guest/PartyManager.h"
#include "model/itemInfo/equipment/ItemInfoEquipment.h"
#include "model/player/FlagId.h"
#include "model/player/UpdateValues.h"
#include "service/UserDataService.h"
#include "zel/time/GameClock.h"

namespace {

// These flags belong to the player's record and not to the event, so they go through the user data
// service. All of them travel in one update, together with `NO_TALK`.
AbstractService::Changes setTutorialFlags(std::initializer_list<int> flags) {
  auto update = make<UpdateValues>();
  update->setFlag(FlagId::NO_TALK);
  for (int flag : flags) update->setFlag(flag);
  return $userData().talk(update);
}

}  // namespace

Future<Ref<PartyData>> PartyService::fetchData() {
  // The event is chosen once, outside the lambda, so the question stays the same however often
  // `upToDate` asks it. -1 stands for no current event.
  Ref<PartyEventInfo> event = Master::partyManager()->getCurrentEventInfo();
  return upToDate([=, this] { return ask<Ref<PartyData>>("getData", event ? event->id : -1); });
}

Ref<PartyEventData> PartyService::currentEventData() const {
  return data() ? data()->currentEventData() : nullptr;
}

// False can mean that the flag isn't set or that there is no event data; who needs the difference
// must ask `currentEventData` too, as `isAtStep` does.
bool PartyService::getFlag(int flagId) const {
  Ref<PartyEventData> event = currentEventData();
  return event && event->flags.get(flagId);
}

Future<> PartyService::setFlag(int flagId) {
  return call("setFlag", flagId).apply([=, this] {
    // The event is looked up when the reply comes, since the data may have been replaced in the
    // meantime.
    if (Ref<PartyEventData> event = currentEventData()) event->flags.set(flagId);
  });
}

// Guests.

Ref<Guest> PartyService::getGuestById(int id) const {
  return data() ? data()->getGuestById(id) : nullptr;
}

PartyService::Guests PartyService::getVisitableGuests() const {
  constexpr int VisitLevel = 3;
  if (!data()) return {};
  Guests guests = data()->getAllEnableGuests();
  std::erase_if(guests, [this](const Ref<Guest>& guest) {
    // A guest due at 15:00 is left out up to and including 15:00, and can be visited after it. An
    // invitation without a valid date doesn't hold him back.
    auto isOnHisWay = [&](const Ref<PartyGuest>& invited) {
      return invited->guestId == guest->id && invited->comeDate.isValid() &&
             invited->comeDate >= GameClock::now();
    };
    return guest->level < VisitLevel || std::ranges::any_of(data()->slot->partyGuests, isOnHisWay);
  });
  return guests;
}

PartyService::Outcome PartyService::stroke(int guestId) {
  return once<Ref<PartyResult>>("stroke", guestId).apply([](const Ref<PartyResult>& result) {
    applyChanges(result->changeValues);
  });
}

PartyService::Outcome PartyService::present(int guestId) {
  return once<Ref<PartyResult>>("present", guestId);
}

Future<Ref<Guest>> PartyService::changeFavorite(const QString& method, int guestId) {
  return call<Ref<Guest>>(method, guestId).apply([this](const Ref<Guest>& guest) {
    // The server's guest takes the place of the old object. A `Ref` fetched earlier still points
    // to the former one, so get the guest again.
    if (Ref<PartyEventData> event = currentEventData()) event->guests[guest->id] = guest;
  });
}

Future<> PartyService::guestEquip(int guestId, const Ref<ItemInfoEquipment>& item) {
  return call("equip", guestId, item->id).apply([=, this] {
    Ref<Guest> guest = getGuestById(guestId);
    // A guest without equipments of his own stays as he is here, though the server has been told.
    if (guest && guest->equipments) guest->equipments->equip(*item);
  });
}

// What guests have to say.

std::vector<int> PartyService::getLevelUpTalkScripts(int guestId) const {
  Ref<Guest> guest = getGuestById(guestId);
  std::vector<int> levels = guest ? guest->talkIds : std::vector<int>();
  // Only positive ids are levels: from -1, 3, 0 and 5 remain 3 and 5.
  std::erase_if(levels, [](int talkId) { return talkId <= 0; });
  return levels;
}

bool PartyService::isExistsFirstVisitTalk(int guestId) const {
  Ref<Guest> guest = getGuestById(guestId);
  return guest && guest->hasTalk(Guest::TALK_ID_FIRST_VISIT);
}

bool PartyService::isExistsInviteRoomTalk(int guestId) const {
  Ref<Guest> guest = getGuestById(guestId);
  return guest && guest->hasTalk(Guest::TALK_ID_ROOM_INVITE);
}

PartyService::Guests PartyService::withTalk(int talkId) const {
  Guests guests = data() ? data()->getAllEnableGuests() : Guests();
  std::erase_if(guests, [=](const Ref<Guest>& guest) { return !guest->hasTalk(talkId); });
  return guests;
}

// Levels and the two fixed talks share one range of ids: `completeLevelUpTalk(7, 3)` sends guest 7
// and talk 3.
Future<> PartyService::completeTalk(int guestId, int talkId) {
  return call("completeTalk", guestId, talkId).apply([=, this] {
    if (Ref<Guest> guest = getGuestById(guestId)) guest->completeTalk(talkId);
  });
}

Future<> PartyService::completeWishScript(int guestId) {
  return call("completeWishScript", guestId).apply([=, this] {
    if (Ref<Guest> guest = getGuestById(guestId)) guest->wishScriptViewed = true;
  });
}

// The party room.

PartyService::Outcome PartyService::completeParty(const std::vector<int>& selfGiftIndexes,
                                                  int friend1GiftIndex, int friend2GiftIndex) {
  return once<Ref<PartyResult>>("completeParty", selfGiftIndexes, friend1GiftIndex,
                                friend2GiftIndex)
      .apply([this](const Ref<PartyResult>& result) {
        applyChanges(result->changeValues);
        // With the invitations gone, nobody counts as on his way any more, and
        // `getVisitableGuests` no longer leaves these guests out for it.
        if (data()) data()->slot->partyGuests.clear();
      });
}

PartyService::Outcome PartyService::expandGiftBagSize() {
  return once<Ref<PartyResult>>("expandGiftBagSize").apply([this](const Ref<PartyResult>& result) {
    applyChanges(result->changeValues);
    if (!data()) return;
    int& size = data()->slot->giftBagSize;
    // The server's size wins if the result brings a room; otherwise the bag grows by one, say from
    // 5 to 6.
    size = result->roomSlot ? result->roomSlot->giftBagSize : size + 1;
  });
}

PartyService::Outcome PartyService::cleaningByKmoney() {
  // One server method serves both ways to pay: true is for Kmoney, false for tolmi.
  return once<Ref<PartyResult>>("cleaning", true);
}

PartyService::Outcome PartyService::cleaningByTolmi() {
  return once<Ref<PartyResult>>("cleaning", false);
}

// The tutorial.

bool PartyService::isAtStep(PartyEventData::Flag step) const {
  // Relies on the steps being numbered one after another in their order, so that `step - 1` is the
  // former one. The first step has none to wait for.
  bool hasDoneFormer = step == PartyEventData::StartedParty || getFlag(step - 1);
  // Without event data every flag reads as false, and the first step would seem to be the current
  // one; hence the first condition.
  return currentEventData() && hasDoneFormer && !getFlag(step);
}

// The time between two records: the last step is done in the event's flags, but the player's own
// record doesn't yet say that the tutorial is complete.
bool PartyService::isInLastMessage() const {
  return getFlag(PartyEventData::LaidOutRoom) && !isCompleteTutorial();
}

bool PartyService::isTutorialItemAdded() const {
  return player().flags.get(FlagId::GET_SIMPLE_PARTY_ITEM);
}

bool PartyService::isCompleteTutorial() const {
  return player().flags.get(FlagId::COMPLETE_PARTY_TUTORIAL);
}

PartyService::Outcome PartyService::addTutorialRecipeItems() {
  return once<Ref<PartyResult>>("addTutorialItem");
}

PartyService::Changes PartyService::addTutorialItems() {
  return setTutorialFlags({FlagId::GET_SIMPLE_PARTY_ITEM});
}

PartyService::Changes PartyService::completeTutorial() {
  return setTutorialFlags({FlagId::COMPLETE_PARTY_TUTORIAL});
}

// Sets both flags in one update, so that `isTutorialItemAdded` and `isCompleteTutorial` change
// together.
PartyService::Changes PartyService::skipTutorial() {
  return setTutorialFlags({FlagId::GET_SIMPLE_PARTY_ITEM, FlagId::COMPLETE_PARTY_TUTORIAL});
}
