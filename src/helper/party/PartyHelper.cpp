/*
 * Reads the player's parties for the screens: his progress in the target event, the party's slot
 * with its guests and companions, and the script and name to play. Progress goes through
 * `currentEventData` and the party through `slot`, both of which cope with data that hasn't been
 * loaded. When the reserved mode is the test party, guests, name and script come from
 * `TestPlayingPartyMode` instead of the slot. The lists at the end prepare parameters and possible
 * guests for display.
 */
#include "helper/party/PartyHelper.h"

#include "async/Futures.h"
#include "helper/party/GuestHelper.h"
#include "model/AppVersion.h"
#include "model/ContentPath.h"
#include "model/DebugConfig.h"
#include "model/guest/PartyEventInfoLocator.h"
#include "model/itemInfo/ItemInfo.h"
#include "scenes/party/room/PartyRoomScene.h"
#include "scenes/party/room/TestPlayingPartyMode.h"
#include "scenes/room/Chara.h"
#include "script/ScriptLoader.h"
#include "service/PartyService.h"
#include "service/social/UserDataCache.h"
#include "ui/toast/Toast.h"
#include "util/TransitSceneUtil.h"
#include "util/UiLoader.h"
#include "zel/core/Director.h"

namespace {

// Null when the party has no name, and for a test party also when there is no target event;
// callers must check.
Ref<PartyEventNameInfo> playedPartyName() {
  if (!PartyHelper::isPartyScriptTest()) return PartyHelper::slot()->partyNameInfo();
  Ref<PartyEventInfo> event = PartyEventInfoLocator::targetEventInfo();
  return event ? event->getPartyNameInfo(TestPlayingPartyMode::partyNameId) : nullptr;
}

}  // namespace

bool PartyHelper::isUnlockParty() {
  return checkUnlockParty(*UserData::viewer());
}

bool PartyHelper::checkUnlockParty(const UserData& userData) {
  // Level 15 itself is enough; 14 is not.
  return userData.level >= 15;
}

Future<Ref<PartyData>> PartyHelper::loadPartyDataIfNeed() {
  return $party().getData();
}

Ref<PartyEventData> PartyHelper::currentEventData() {
  Ref<PartyEventInfo> event = PartyEventInfoLocator::targetEventInfo();
  // Null without a target event or without party data. The three getters below then answer level
  // 1, 0 points and 0 needed.
  return event && $party().data() ? $party().data()->getPartyEventDataById(event->id) : nullptr;
}

int PartyHelper::currentPartyLevel() {
  Ref<PartyEventData> progress = currentEventData();
  return progress ? progress->level : 1;
}

int PartyHelper::currentExp() {
  Ref<PartyEventData> progress = currentEventData();
  return progress ? progress->exp : 0;
}

int PartyHelper::needNextLevelExp() {
  Ref<PartyEventData> progress = currentEventData();
  return progress ? progress->needNextLevelExp() : 0;
}

int PartyHelper::getParamCount(const ItemInfo& itemInfo) {
  return static_cast<int>(itemInfo.getValidParams().size());
}

Ref<RoomSlot> PartyHelper::slot() {
  const Ref<PartyData>& data = $party().data();
  return data && data->slot ? data->slot : make<RoomSlot>();
}

Ref<PartyRoomScene> PartyHelper::partyRoomScene() {
  return Director::getScene<PartyRoomScene>();
}

Ref<Chara> PartyHelper::getGuestChara(int index) {
  Ref<PartyRoomScene> room = partyRoomScene();
  if (!room || !room->roomContainer()) return nullptr;
  // Index 0 is `FirstGuestId` itself, the following guests come right after it.
  return room->roomContainer()->getAdditionalChara(PartyRoomScene::FirstGuestId + index);
}

Future<Ref<Script>> PartyHelper::loadPartyScript() {
  Ref<PartyEventNameInfo> name = playedPartyName();
  QString path = contentPath("/script/party/", name ? name->script : QString(), ".tlk");
  // Both switches must be on before the cache is bypassed.
  bool noCache = DebugConfig::isDevelopment && AppVersion::isDevelpment();
  Completer<Ref<Script>> loaded;
  // Shared by both loads, so that the caller's future completes whichever script arrives. The
  // completer is captured by value, as the loads outlast this call.
  auto play = [loaded](const Ref<Script>& script) { loaded.complete(script); };
  auto loadDefault = [play] {
    ScriptLoader::load("app:/script/party_default.tlk")
        .then(&$party(), play,
              [](const Error& error) { TransitSceneUtil::transitErrorScene(error); });
  };
  if (name) {
    // A failure isn't passed on: it is shown with its path, and the packaged script is tried next.
    // The failure handler copies `path` and `loadDefault`, since it may run after this method has
    // returned.
    ScriptLoader::load(path, noCache).then(&$party(), play, [=] {
      Toast::show("load error " + path, 8);
      loadDefault();
    });
  } else {
    loadDefault();
  }
  return loaded.future();
}

Future<Ref<Loader>> PartyHelper::loadPartyNameLogo() {
  // Goes by the slot even during a test party, unlike `partyName`.
  Ref<PartyEventNameInfo> name = slot()->partyNameInfo();
  return name ? UiLoader::loadPartyName(name->frame) : Futures::success(Ref<Loader>());
}

QString PartyHelper::partyName() {
  Ref<PartyEventNameInfo> name = playedPartyName();
  return name ? name->name : QString();
}

PartyHelper::Guests PartyHelper::getPlayingPartyGuests() {
  if (isPartyScriptTest()) return TestPlayingPartyMode::createGuest();
  Guests guests;
  // The slot holds just the invitations; the player's own record of each guest is looked up by id.
  for (const auto& invited : getPartyGuests()) {
    guests.push_back($party().getGuestById(invited->guestId));
  }
  return guests;
}

PartyHelper::PartyGuests PartyHelper::getPlayingPartyGuestsAsPartyGuest() {
  return isPartyScriptTest() ? TestPlayingPartyMode::createPartyGuests() : getPartyGuests();
}

PartyHelper::PartyGuests PartyHelper::getPartyGuests() {
  return slot()->partyGuests;
}

std::array<Ref<UserData>, 2> PartyHelper::getPlayingPartyFriends() {
  return {UserDataCache::getUser(slot()->friend1), UserDataCache::getUser(slot()->friend2)};
}

std::vector<Ref<GuestGiftItem>> PartyHelper::getPartyGuestRewardItems() {
  std::vector<Ref<GuestGiftItem>> gifts;
  // One gift for each candidate: guests with 3 and 2 candidates give a list of 5, grouped by
  // guest.
  for (const auto& guest : getPartyGuests()) {
    for (const auto& candidate : guest->giftCandidates) {
      // The reference is good until the next `emplace_back`, which may move the list, so it must
      // not be kept beyond this round.
      const Ref<GuestGiftItem>& gift = gifts.emplace_back(make<GuestGiftItem>());
      gift->itemInfoId = candidate->itemInfoId;
      gift->num = candidate->num;
      // Taken from the guest, so that the flat list still tells whose gift it is.
      gift->guestId = guest->guestId;
    }
  }
  return gifts;
}

int PartyHelper::giftBagSize() {
  return slot()->giftBagSize;
}

std::vector<ItemParameter> PartyHelper::toKeyAndValues(const std::map<QString, int>& values,
                                                       const QString& withoutParam) {
  std::vector<ItemParameter> parameters;
  for (const auto& [key, value] : values) {
    // Parameters without a key are dropped in any case, so the default `withoutParam` leaves out
    // nothing more.
    if (!key.isEmpty() && key != withoutParam) parameters.push_back({key, value});
  }
  return parameters;
}

std::vector<ItemParameter> PartyHelper::extractHigherParameter(
    int rank, std::vector<ItemParameter>& parameters) {
  return GuestHelper::extractHigherParameter(rank, parameters);
}

PartyHelper::Guests PartyHelper::createGuestsByStatus(const GuestRoomStatus& status) {
  Guests front, tail;
  for (const auto& [part, weight] : status.visitWeights) {
    Ref<Guest> guest = $party().getGuestById(part->guestId);
    // A guest goes to the front if he has a chance to come or has never come. With A at weight 0
    // and 2 visits, B at weight 5, and C at weight 0 without visits, the result is B, C, A.
    // Unknown guests are dropped.
    if (guest) (weight > 0 || guest->visitCount == 0 ? front : tail).push_back(guest);
  }
  front.insert(front.end(), tail.begin(), tail.end());
  return front;
}
