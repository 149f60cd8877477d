/*
 * Tries the museum, the room layouts and the development cheats on a veteran player. The tests
 * call a service, then compare its result with the game's own player and with what the server
 * holds. Several rely on a service keeping one object and changing it in place, so a list fetched
 * at the start shows later changes without being fetched again. The cheats need development
 * switched on both in DebugConfig and in the server's rules before they do anything.
 */
#include "model/DebugConfig.h"
#include "platform/display/Pixels.h"
#include "quorbi/model/Errors.h"
#include "service/DebugService.h"
#include "service/PartyService.h"
#include "service/activity/WorkService.h"
#include "service/deco/DecoService.h"
#include "service/museum/MuseumService.h"
#include "support/ServiceTest.h"

namespace {

struct RoomServices : ServiceTest {
  RoomServices() { startAs("veteran"); }

  // Gives the display names in the order of the items, so a whole list can be compared at once.
  static QStringList names(const std::vector<Ref<Item>>& items) {
    QStringList all;
    for (const auto& one : items) all << one->displayName();
    return all;
  }
};

TEST_F(RoomServices, DonationsBringBonusesAndStories) {
  // Counts the signal. Two donations go through below and one is refused, so it must end at 2.
  int changes = 0;
  $museum().sigChangeDonations.add(quorbi.get(), [&] { ++changes; });
  EXPECT_FALSE(must($museum().receiveBonus())->hasBonus());
  EXPECT_TRUE($museum().getViewableMuseumScripts().empty());

  // Five pieces are just enough: four bring no bonus, the fifth does, and one more is refused with
  // NO_ITEM.
  server.change("{'items': 'ガラスのかけら×5'}");
  auto glass = item<ItemInfoMaterial>("ガラスのかけら");
  EXPECT_FALSE(must($museum().donate(std::vector(4, glass->id)))->hasBonus());
  EXPECT_TRUE($museum().getViewableMuseumScripts().empty());
  auto result = must($museum().donate({glass->id, server.itemId("いと")}));
  auto bonuses = glass->getBonusByIds(result->getMaterialResult(*glass)->bonusIds);
  EXPECT_EQ(bonuses.at(0)->createDisplayText(*glass), "DECOガラスのかけら");
  EXPECT_EQ(player().getMuseumDonation(*glass)->decoPlaceNum, 1);
  // One was given here; the other seven had been donated before this test.
  EXPECT_EQ(player().getMuseumDonation(*item("いと"))->num, 8);
  EXPECT_EQ(codeOf($museum().donate({glass->id})), Errors::NO_ITEM);
  EXPECT_EQ(changes, 2);

  auto stories = $museum().getViewableMuseumScripts();
  ASSERT_EQ(stories.size(), 1u);
  EXPECT_EQ(stories[0]->scriptPath(), "/script/museum/sea.tlk");
  must($museum().viewMuseumScript(*stories[0], {glass->id}));
  // A story leaves the list once it has been viewed.
  EXPECT_TRUE($museum().getViewableMuseumScripts().empty());
  expectAgreement();

  auto drop = item<ItemInfoMaterial>("あかいしずく"), thread = item<ItemInfoMaterial>("いと");
  EXPECT_EQ(drop->bonus.at(1)->createDisplayText(*drop), "木のケース");
  EXPECT_EQ(thread->bonus.at(1)->createDisplayText(*thread), "テディベア");
}

TEST_F(RoomServices, ALayoutIsSavedAndReadBack) {
  const Pixels picture(420, 314, 0xFFFF0000);
  must($deco().uploadLayout(2, "もり", player().equipments, player().decoLayout, picture));
  auto all = must($deco().getLayouts());
  EXPECT_EQ(Json::write(all->layouts.at(2)->decoLayout), Json::write(player().decoLayout));
  auto thumbnail = must(all->layouts[2]->loadThumbnail());
  EXPECT_EQ(thumbnail->width(), 420);
  // The picture is pure red, 255. The thumbnail may have shifted a little on its way, so anything
  // above 240 will do.
  EXPECT_GT(qRed(thumbnail->pixel(9, 9)), 240);

  auto seaside = all->layouts[0];
  EXPECT_EQ(must(seaside->loadThumbnail())->height(), 314);
  EXPECT_EQ(names(seaside->checkItemNum()), QStringList());
  // Without equipments as a second argument only the placements change and the wall stays; the
  // next call brings the wall along.
  must($deco().updateLayout(seaside->decoLayout));
  EXPECT_NE(player().equipments.wallId, seaside->equipments.wallId);
  must($deco().updateLayout(seaside->decoLayout, seaside->equipments));
  EXPECT_EQ(player().equipments.wallId, seaside->equipments.wallId);

  must($deco().updateLayoutName(seaside, "なつ"));
  must($deco().deleteLayout(all->layouts[1]));
  must($deco().uploadPartyLayout(1, "うたげ", player().equipments, {}, picture));
  must($deco().updatePartyLayoutName(all->partyLayouts.at(1), "おまつり"));
  must($deco().uploadPartyLayout(0, "からっぽ", player().equipments, {}, picture));
  must($deco().deletePartyLayout(all->partyLayouts[0]));
  // Renaming, deleting and uploading must all have gone into the list fetched at the start, as the
  // same object comes back. A deleted layout leaves an empty place, so the others keep their
  // indexes.
  EXPECT_EQ(must($deco().getLayouts()), all);
  EXPECT_FALSE(all->layouts[1]);

  const QJsonValue room = Json::write(player().decoLayout);
  restart();
  // After a restart the objects are new ones, so their contents are compared as JSON.
  EXPECT_EQ(Json::write(must($deco().getLayouts())), Json::write(all));
  EXPECT_EQ(Json::write(player().decoLayout), room);

  // The answer names a place that the list doesn't have. The upload still succeeds, and the
  // layouts must stay as they were.
  answer("uploadLayout", "{'index': 99}");
  must($deco().uploadLayout(2, "もり", player().equipments, {}, picture));
  EXPECT_EQ(Json::write(must($deco().getLayouts())), Json::write(all));
}

TEST_F(RoomServices, ALayoutTakesWhatThePlayerHas) {
  auto room = must($deco().getLayouts())->layouts.at(1);
  for (auto [name, num] : {std::pair("テディベア", 3), {"いと", 2}, {"さとう", 2}}) {
    DecoLayout::Layer& layer = room->decoLayout.smallObjPlacements;
    // Puts num equal placements at the end of the layer.
    layer.insert(layer.end(), num, {.itemInfoId = server.itemId(name)});
  }
  // The list tells what is lacking, not what is placed: two いと are placed but one is missing, and
  // a lack of one is written without a number.
  EXPECT_EQ(names(room->checkItemNum()), (QStringList{"テディベア×2", "いと", "さとう×2"}));
  EXPECT_EQ(codeOf($deco().updateLayout(room->decoLayout, room->equipments)), Errors::NO_ITEM);
  // A refused layout must leave the room's equipments alone, too.
  EXPECT_NE(player().equipments.tableId, room->equipments.tableId);
}

TEST_F(RoomServices, AKingBonusBringsASlotAtOnce) {
  auto all = must($deco().getLayouts());
  const size_t before = all->layouts.size();
  server.change("{'kingPoint': 200}");
  // Set on both sides by hand, since the game doesn't hear of server.change().
  player().kingPoint = 200;
  must($deco().getLayouts());
  // The count is read from the list fetched before, so the slot must have been added to that very
  // object.
  EXPECT_GT(all->layouts.size(), before);
  standIn.behave();  // counts its calls anew
  must($deco().getLayouts());
  EXPECT_EQ(standIn.seen("tamvelo/deco getLayouts"), 0);
}

// Keeps no state of its own. DebugConfig::isDevelopment is global, so the tests set it themselves
// before the first cheat.
struct Cheats : RoomServices {};

// First the game alone is in development, then the server alone, and each time the cheat must
// fail. The unchanged tolmi at the end shows that neither attempt came through.
TEST_F(Cheats, NeedDevelopmentOnBothSides) {
  DebugConfig::isDevelopment = true;
  EXPECT_FALSE(wait($debug().addTolmi(5)));
  DebugConfig::isDevelopment = false;
  standIn.changeRules({{"development", true}});
  EXPECT_FALSE(wait($debug().addTolmi(5)));
  EXPECT_FALSE($debug().navigateToAdmin());
  EXPECT_EQ(server.number("tolmi"), 250000);
}

TEST_F(Cheats, ChangeThePlayerHisPartiesAndTheDate) {
  DebugConfig::isDevelopment = true;
  standIn.changeRules({{"development", true}});

  int riceBall = server.itemId("おにぎり");
  // With true, 15 is the number to have and not the number to add: the player has 12, so 3 are
  // added, and the second call finds nothing to do.
  EXPECT_EQ(must($debug().addItem(riceBall, 15, true))->items[riceBall].add, 3);
  EXPECT_TRUE(must($debug().addItem(riceBall, 15, true))->items.empty());
  must($debug().addSlotTicket(2));
  must($debug().addLevel(1));
  must($debug().setTalkPoint(1));
  must($debug().updateHideAdExpire(GameClock::now().addDays(1)));
  EXPECT_TRUE(player().level == 41 && player().talkPoint == 1 && player().isEnableHideAd());
  int wall = must($debug().randomEquipments()).wallId;
  EXPECT_TRUE(wall == player().equipments.wallId && wall == server.number("equipments.wallId"));
  expectAgreement();

  int kmoney = player().kmoney;
  // This cheat changes the server's balance and not the game's. The two differ from here on, which
  // is why expectAgreement() stands before it.
  must($debug().addKmoney(7));
  EXPECT_EQ(player().kmoney, kmoney);
  EXPECT_EQ(server.number("kmoney"), kmoney + 7);

  int cert = must($debug().getCerts())[0].toInt();
  EXPECT_TRUE(player().certs.get(cert));
  must($debug().clearCerts({cert}));
  EXPECT_FALSE(player().certs.get(cert));

  bool hasEnded = false;
  $work().sigEndWork.add(quorbi.get(), [&] { hasEnded = true; });
  must($work().startWork(*Master::getWorkInfoById(3)));
  must($debug().endWork());
  EXPECT_TRUE(hasEnded);

  const QDateTime christmas = QDateTime::fromString("2025-12-24T09:00:00Z", Qt::ISODate);
  must($debug().setDate(christmas, 60'000));
  // The second argument counts milliseconds on top of the date, so the game's clock stands 60
  // seconds after it, give or take 2.
  EXPECT_NEAR(christmas.secsTo(GameClock::now()), 60, 2);
  must($debug().addDate(1, 30));
  // One hour and 30 minutes come on top of that minute: 1 + 60 + 30 = 91.
  EXPECT_NEAR(christmas.secsTo(GameClock::now()), 91 * 60, 2);

  // Loads the party data first, so the cheats below have something to bring up to date.
  must($party().getData());
  for (auto cheat : {&DebugService::leaveGuest, &DebugService::cleanRoom}) {
    auto slot = must(($debug().*cheat)());
    // The slot a cheat returns must also be the one the party service holds, or screens reading
    // data() would show the old guests.
    EXPECT_EQ($party().data()->slot, slot);
  }
  // With an index one event goes and one is left; without an index all of them go.
  must($debug().deletePartyEventData(1));
  EXPECT_EQ($party().data()->events.size(), 1u);
  must($debug().deletePartyEventData());
  EXPECT_TRUE($party().data()->events.empty());
  auto parties = must($debug().deletePartyData());
  EXPECT_EQ($party().data(), parties);
  must($debug().createVisitorHistories());

  EXPECT_TRUE($debug().navigateToAdmin());
  EXPECT_EQ(Device::lastAddress(), standIn.url("/tamvelo/#/userData/" + server.id()));
}

}  // namespace
