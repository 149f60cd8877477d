/*
 * Lets a tester pick a party name, a number of guests and a satisfaction, and then plays that
 * party in the real party room. The picks live in one record outside the scene, and each choice
 * rewrites the root page that shows them. Starting the test saves the slot's room and guests, puts
 * test values in their place and changes scene; the completion signal restores them and rebuilds
 * the screens up to this one. The party data has to be loaded before the scene is made, which is
 * what open() sees to.
 */
#include "scenes/development/party/PrepareTestPlayingPartyScene.h"

#include "helper/party/PartyEventUtil.h"
#include "helper/party/PartyHelper.h"
#include "model/Master.h"
#include "model/guest/PartyEventInfoLocator.h"
#include "model/guest/PartyManager.h"
#include "model/itemInfo/ItemInfoInternal.h"
#include "model/itemInfo/equipment/ItemInfoClothes.h"
#include "model/itemInfo/equipment/ItemInfoFloor.h"
#include "model/itemInfo/equipment/ItemInfoObj.h"
#include "model/itemInfo/equipment/ItemInfoTable.h"
#include "model/itemInfo/equipment/ItemInfoWall.h"
#include "platform/base/App.h"
#include "platform/time/Clock.h"
#include "scenes/development/DebugScene.h"
#include "scenes/development/party/TestParties.h"
#include "scenes/etc/EtcScene.h"
#include "scenes/party/room/TestPlayingPartyMode.h"
#include "service/PartyService.h"
#include "service/Services.h"
#include "ui/GlobalTab.h"
#include "util/TransitSceneUtil.h"
#include "zel/core/Director.h"
#include "zel/util/RandomUtil.h"

namespace {

// Bounds the guests picked for a test, the PartyGuest objects made from them and the numbers
// offered on the guest page.
constexpr size_t MostTestGuests = 3;

// Lives outside the scene because stackUpToPreparation makes a new one after each test, which then
// shows the same choices again.
struct {
  int partyName = 1, guestNum = 3, satisfied = 0;
} testParty;  // as the last test had it

// Can be null when the event has no name with the stored id, for example after another event
// became the target. Both callers check for it.
Ref<PartyEventNameInfo> testedName() {
  return PartyEventInfoLocator::targetEventInfo()->getPartyNameInfo(testParty.partyName);
}

/// Those who like such a party first.
std::vector<int> testGuestsFor(const Score& score) {
  std::vector<int> ids;
  // Drops an id when the list is full, when it is already there, or when the party service has no
  // such guest. If the ids 5, 5 and 8 come in and all exist, the list is 5, 8 and one place is
  // left.
  auto add = [&](int id) {
    if (ids.size() < MostTestGuests && std::ranges::count(ids, id) == 0 &&
        $party().getGuestById(id))
      ids.push_back(id);
  };
  for (const GuestValue& guest : score.guests) add(guest.guestId);
  for (const ParameterValue& parameter : score.parameters) {
    for (const auto& guest : PartyEventUtil::getEventGuests(parameter.key)) add(guest->id);
  }
  // The event's other guests fill the places that the score left open. The result can still be
  // shorter than three, or empty.
  for (const auto& guest : PartyEventUtil::getEventGuests()) add(guest->id);
  return ids;
}

/// An item that suits in two ways stands there twice.
ItemInfoManager::Infos suitingItems(const Condition& condition, const ClassInfo& kind) {
  const ItemInfoManager& catalogue = *Master::itemInfoManager();
  ItemInfoManager::Infos items;
  auto add = [&](const ItemInfoManager::Infos& more) {
    items.insert(items.end(), more.begin(), more.end());
  };
  // The target event's own parameter is searched only if the condition asks for room points.
  if (condition.roomPoint.isValid())
    add(catalogue.findItemInfoByParam(PartyEventUtil::targetEventParam(), &kind));
  for (const ParameterRange& range : condition.parameters)
    add(catalogue.findItemInfoByParam(range.key, &kind));
  for (const TagRange& range : condition.tags) add(Master::findItemInfoByTag(range.tag, &kind));
  for (const ItemRange& range : condition.items) {
    Ref<ItemInfo> item = catalogue.getItemInfo(range.itemInfoId);
    // The searches above are given the kind, but this lookup goes by id alone, so the kind has to
    // be compared here. An unknown id is skipped.
    if (item && item->kind() == &kind) items.push_back(item);
  }
  return items;
}

Equipments testRoomFor(const Condition& condition) {
  Equipments room = Equipments::newInstance();
  for (const ClassInfo* kind :
       {&classOf<ItemInfoWall>(), &classOf<ItemInfoFloor>(), &classOf<ItemInfoTable>(),
        &classOf<ItemInfoObj>(), &classOf<ItemInfoClothes>()}) {
    auto items = suitingItems(condition, *kind);
    // A kind for which nothing suits stays as newInstance() left it. The pick is random, so two
    // tests of the same party can look different.
    if (!items.empty()) room.equip(*RandomUtil::oneOf(items));
  }
  return room;
}

/// Each comes when the one before is in front.
void stackUpToPreparation() {
  auto menu = make<EtcScene>();
  // Both hooks fire once only. Otherwise going back to the menu or the console would push the next
  // screen again.
  menu->sigSceneActive.addOnce(menu.get(), [] {
    auto console = make<DebugScene>();
    console->sigSceneActive.addOnce(
        console.get(), [] { Director::pushScene(make<PrepareTestPlayingPartyScene>()); });
    Director::pushScene(console);
  });
  // Comes last, so that the hook is in place before the menu becomes active.
  Director::replaceScene(menu);
}

}  // namespace

void PrepareTestPlayingPartyScene::open() {
  // The scene is pushed only when loading has succeeded, since its rows read the target event at
  // once.
  TestParties::load().then(Director::runningScene().get(),
                           [] { Director::pushScene(make<PrepareTestPlayingPartyScene>()); });
}

std::vector<Ref<PartyGuest>> PrepareTestPlayingPartyScene::createPartyGuests(
    const std::vector<int>& guestIds, int satisfied) {
  std::vector<Ref<PartyGuest>> guests;
  for (int id : guestIds) {
    // Ids past the third are ignored, so callers may pass a longer list.
    if (guests.size() == MostTestGuests) break;
    PartyGuest& guest = *guests.emplace_back(make<PartyGuest>());
    guest.guestId = id;
    guest.satisfied = satisfied;
    guest.giftCandidates = {Item::create(ItemInfoInternal::ID_KMONEY, 1000)};
  }
  return guests;
}

void PrepareTestPlayingPartyScene::fillLists() {
  fillRoot();
  Rows names;
  for (const auto& name : PartyEventInfoLocator::targetEventInfo()->names) {
    // Empty places in the event's list of names get no row.
    if (name) names.push_back(choice(name->name, testParty.partyName, name->id));
  }
  fill(1, framed({"戻る", [this] { goToPage(0); }}, names));
  fillNumbers(2, testParty.guestNum, MostTestGuests);
  fillNumbers(3, testParty.satisfied, 5);
}

void PrepareTestPlayingPartyScene::fillRoot() {
  // Kept apart from fillLists because every choice calls it again to renew the three labels.
  // Without a valid name the first row asks for one.
  fill(0, {{testedName() ? testedName()->name : QString("パーティー名を選ぶ"),
            [this] { goToPage(1); }},
           {"ゲスト人数: " + QString::number(testParty.guestNum), [this] { goToPage(2); }},
           {"満足度: " + QString::number(testParty.satisfied), [this] { goToPage(3); }},
           {"テストスタート", [this] { startTest(); }},
           backRow()});
}

DevelopmentListScene::Row PrepareTestPlayingPartyScene::choice(const QString& label, int& setting,
                                                               int value) {
  // `setting` is held by reference and written at the tap, so it has to outlive the rows. The
  // fields of testParty do.
  return {label, [this, &setting, value] {
            setting = value;
            fillRoot();
            goToPage(0);
          }};
}

void PrepareTestPlayingPartyScene::fillNumbers(int page, int& setting, int most) {
  Rows rows;
  // `most` is included: 3 gives the rows 0, 1, 2 and 3.
  for (int number = 0; number <= most; ++number)
    rows.push_back(choice(QString::number(number), setting, number));
  rows.push_back({"戻る", [this] { goToPage(0); }});
  fill(page, rows);
}

void PrepareTestPlayingPartyScene::startTest() {
  Ref<PartyEventNameInfo> name = testedName();
  // Without a name there is neither a score nor a condition to build from, so the tester is sent
  // to the page of names.
  if (!name) return goToPage(1);
  std::vector<int> guests = testGuestsFor(name->score);
  TestPlayingPartyMode::partyNameId = name->id;
  // Not more than were found: with 3 asked for and 2 suitable guests it is 2.
  TestPlayingPartyMode::guestNum = std::min<int>(testParty.guestNum, guests.size());
  TestPlayingPartyMode::satisfied = testParty.satisfied;
  TestPlayingPartyMode::guestIds = guests;
  PartyHelper::reservedModeClass = PartyHelper::Mode::TestPlaying;

  Ref<RoomSlot> slot = $party().data()->slot;
  // It outlasts this screen. One that an abandoned test has left would stack the screens twice.
  TestPlayingPartyMode::sigComplete.removeAll();
  // The captures copy the real equipment, layout and guests at this moment, so this has to stay
  // above the lines that overwrite the slot.
  TestPlayingPartyMode::sigComplete.addOnce(
      app(),
      [slot, equipments = slot->equipments, layout = slot->decoLayout, real = slot->partyGuests] {
        // The test mode is cleared and the slot restored before any screen is made again, so the
        // new screens meet the real room.
        PartyHelper::reservedModeClass.reset();
        GlobalTab::instance().setEnable(true);
        slot->equipments = equipments;
        slot->decoLayout = layout;
        slot->partyGuests = real;
        stackUpToPreparation();
      });
  // From here until the signal comes the slot holds test values. The guests are new objects, so
  // the real ones in the saved list are not touched.
  slot->equipments = testRoomFor(name->condition);
  slot->decoLayout = DecoLayout();
  slot->partyGuests = createPartyGuests(guests, testParty.satisfied);
  TransitSceneUtil::transitPartyRoomScene();
}
