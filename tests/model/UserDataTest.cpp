/*
 * Checks how a player's record is read from the server's JSON and what the game derives from it:
 * experience, running effects, shop and king point limits, stamps, donations, daily counters and
 * item names. World installs the item and master tables, makes the player and holds the clock.
 * Tables are set before the calls that depend on them, and a test moves the player or World::now
 * and asks again. Many values sit right on a limit, to show which side it belongs to.
 */
#include <gtest/gtest.h>

#include "support/World.h"

namespace {

// One record mixes the forms a field may take: numbers as text, nulls, lists in place of objects,
// and dates as ISO text, compact text or milliseconds. A field that can't be read falls back to
// its default without failing the record.
TEST(UserData, IsReadAsTheServerSendsIt) {
  World world;
  auto player = world.player(
      "{'id':'p1','level':'7','userName':null,'flags':'AQE=','certs':null,'strokePower':[1],"
      "'items':{'20001':[20001,3,null],'1':[1,2,0,4],'2':null},'collabUserIds':{'other':'x9'},"
      "'museumDonations':[{'itemInfoId':15000,'num':4,'receivedBonus':[1]},{'itemInfoId':15001}],"
      "'museumViewedScripts':[{'id':3,'itemIds':[15000],'viewed':'2021-01-01T00:00:00Z'}],"
      "'loginStamps':[[4,2,1620000000000]],'workRanks':null,'dailyWorkCounters':[0,2,4,9," +
      World::in(0) +
      "],'work':{'workInfoId':2,'endDate':'2021-05-10T12:00:00Z'},'travel':null,"
      "'makeItem':{'recipeId':16000},'created':'2018-02-14T15:30:05Z','accessed':'20180214T153005Z'"
      ",'maxMile':5,"
      "'changeValues':{'tolmi':[1,2,1]},'notificationConfig':{'reminder':true},"
      "'decoLayout':{'ceilingPlacements':[[14000,1,2,-1,-1,0]]},'equipments':{'wallId':4000}}");
  EXPECT_EQ(player->level, 7);
  EXPECT_EQ(player->strokePower, 0) << "what makes no sense is passed over, the rest counts";
  // A null or absent name becomes an empty text, not a null one.
  EXPECT_FALSE(player->userName.isNull());
  EXPECT_FALSE(player->pomulName.isNull());
  EXPECT_TRUE(player->flags.get(0) && player->flags.get(8) && !player->flags.get(1));
  // The flags sent are far shorter than 62 bits, and a flag past their end reads as unset.
  EXPECT_FALSE(player->flags.get(62));
  EXPECT_EQ(player->getItem(20001)->num, 3);
  // A null date means none, while the 0 of item 1 is a real date, the start of the epoch.
  EXPECT_FALSE(player->getItem(20001)->getDate.isValid());
  EXPECT_TRUE(player->getItem(1)->getDate.isValid());
  EXPECT_EQ(player->getItem(1)->makeNum, 4);
  // Donations arrive as a list but are kept by itemInfoId. The viewed scripts below are likewise
  // kept by id.
  EXPECT_EQ(player->museumDonations.at(15000)->num, 4);
  EXPECT_EQ(player->museumViewedScripts.at(3).itemIds.front(), 15000);
  EXPECT_EQ(player->loginStamps.front()->days, 2);
  EXPECT_EQ(player->dailyWorkCounters.getOrCreate(1), 9);
  // Asking for counter 5 makes the list grow to six entries, 0 to 5.
  EXPECT_EQ(player->dailyWorkCounters.getOrCreate(5), 0);
  // A huge index is ignored, so the size stays 6 and no memory is taken for millions of counters.
  player->dailyWorkCounters.setCounter(300'000'000, 1);
  EXPECT_EQ(player->dailyWorkCounters.counters.size(), 6u);
  // Work whose time is up still counts as working.
  EXPECT_TRUE(player->isWorking() && player->work.isEnd());
  // A makeItem with just a recipeId doesn't count as making.
  EXPECT_FALSE(player->isTraveling() || player->isMaking());
  EXPECT_EQ(player->countItem(2), 0);
  EXPECT_EQ(player->created.toSecsSinceEpoch(), 1518622205);
  EXPECT_EQ(player->accessed, player->created);
  EXPECT_EQ(player->changeValues->tolmi.current, 2);
  EXPECT_TRUE(player->notificationConfig.isEnableNotification());
  EXPECT_EQ(player->decoLayout.getPlacedTotalNum(), 1);
  EXPECT_EQ(player->equipments.wallId, 4000);
  // The record is stamped with the time at which it was read.
  EXPECT_EQ(player->getDate, World::now);
}

// What counts is whether the items key is there: a null value still makes a full record.
TEST(UserData, ALightRecordLacksTheItems) {
  World world;
  EXPECT_TRUE(world.player("{'id':'a'}")->isLightData());
  EXPECT_FALSE(world.player("{'items':null}")->isLightData());
  // For this id the level sent is overruled.
  EXPECT_EQ(world.player("{'id':'kuragepomul','level':1}")->level, 99999);
}

// The same 5 points give 15 at level 1, 3 at level 10 and 1 at level 21, yet 4 points at level 1
// stay 4. Even 0 points give 1. Results are whole numbers.
TEST(UserData, ExperienceShrinksWithTheLevel) {
  World world;
  struct Case {
    int level, exp;
    bool campaign, flower;
    int gain;
  } cases[] = {
      {1, 4, false, false, 4},   {1, 5, false, false, 15},  {10, 5, false, false, 3},
      {21, 5, false, false, 1},  {21, 5, false, true, 3},   {3, 7, false, false, 10},
      {3, 7, true, false, 14},   {5, 0, false, false, 1},   {13, 20, false, false, 9},
      {18, 20, true, false, 12}, {20, 20, false, false, 5}, {9999, 60, true, true, 90},
  };
  for (const Case& c : cases) {
    // The table is replaced for each case, so a campaign from the case before can't raise the next
    // gain.
    world.table<CampaignManager>(
        c.campaign ? "{'levelupCampaigns':[{'start':0,'end':" + World::in(1) + "}]}" : "{}");
    auto player = world.player("{'level':" + QString::number(c.level) + "}");
    // An effect that expires exactly now still counts, which lifts the gain at level 21 from 1 to
    // 3.
    if (c.flower) player->happyFlowerExpire = World::now;
    EXPECT_EQ(player->calcExp(c.exp), c.gain) << c.level << " " << c.exp;
  }
}

TEST(UserData, EffectsEndAndOffersComeBack) {
  World world;
  auto player = world.player("{'flags':'AAAAABA='}");  // the room's tutorial is done
  // The two dates work in opposite ways: hideAdExpire is the last moment of an effect,
  // availableFreeTolmi the first moment of an offer. Both include the moment itself, so one
  // millisecond either way turns them off.
  player->hideAdExpire = player->availableFreeTolmi = World::now;
  EXPECT_TRUE(player->isEnableHideAd() && player->isAvailableFreeTolmi());
  player->hideAdExpire = World::now.addMSecs(-1);
  player->availableFreeTolmi = World::now.addMSecs(1);
  EXPECT_FALSE(player->isEnableHideAd() || player->isAvailableFreeTolmi());

  // The banner's time can be extended once less than a day is left: a minute under a day allows
  // it, a minute over doesn't.
  player->hideBannerExpire = World::now.addMSecs(Day - 60'000);
  EXPECT_TRUE(player->canExpandHideBannerExpire());
  player->hideBannerExpire = World::now.addMSecs(Day + 60'000);
  EXPECT_FALSE(player->canExpandHideBannerExpire());

  EXPECT_FALSE(player->isAvailableFreeTravel()) << "no campaign is on";
  world.table<CampaignManager>("{'campaignInterval':{'start':0,'end':" + World::in(1) + "}}");
  EXPECT_TRUE(player->isAvailableFreeTravel());
  // A journey under way takes the free one away even while the campaign runs.
  player->travel.travelInfoId = 3;
  EXPECT_FALSE(player->isAvailableFreeTravel());

  // 40 is the plain limit, so the first step above it counts as expanded.
  player->maxMaterialNum = 40;
  EXPECT_FALSE(player->isExpandMaxMaterialNum());
  player->maxMaterialNum = 41;
  EXPECT_TRUE(player->isExpandMaxMaterialNum());
}

TEST(UserData, ShopLevelsTakeMoreAndMoreItems) {
  World world;
  world.items("{}", "'shopLvlUpNeedNum':[5,12,30]");
  world.table<Versions>("{'maxShopRank':3}");
  auto player = world.player("{}");
  // Level n needs entry n of the list for its next step and reached its own level with entry n -
  // 1. At the highest rank, 3, both calls return 0, so the second doesn't give 30 there.
  const int next[] = {5, 12, 30, 0}, reached[] = {0, 5, 12, 0};
  for (int level : {0, 1, 2, 3}) {
    player->shopLevel = level;
    EXPECT_EQ(player->nextShopLvNeedItems(), next[level]);
    EXPECT_EQ(player->currentShopLvNeedItems(), reached[level]);
  }
}

// Of maxMile the highest tier reached counts alone, while the cuts in making time are collected
// from the tiers reached.
TEST(UserData, KingPointsRaiseTheLimits) {
  World world;
  world.table<Versions>("{'baseMaxMile':100,'baseMaxRoomLayout':2}");
  world.table<MiniMaster>(
      "{'kingBonusList':[{'point':10,'maxMile':5,'makeTime':[1001,30]},"
      "{'point':20,'maxMile':50,'makeTime':null},{'point':30,'makeTime':[1001,10]}]}");
  world.items("{'16001':{'type':'ItemInfoRecipe','makeItemId':1001,'needMin':60}}");
  auto recipe = Master::findAllRecipe().front();
  auto player = world.player("{'kingPoint':9}");
  EXPECT_EQ(player->maxMile(), 100) << "below the first tier nothing is added";
  EXPECT_EQ(recipe->reduceNeedMin(), 60);
  player->kingPoint = 25;
  // 100 plus the 50 of the tier at 20. The 5 of the tier below isn't added, or it would be 155.
  EXPECT_EQ(player->maxMile(), 150);
  EXPECT_EQ(player->nextKingBonus()->point, 30);
  // The tier at 20 has no makeTime, but the cut of 30 minutes from the tier at 10 still holds: 60
  // - 30. The recipe isn't given a player, so it finds the points through shared state.
  EXPECT_EQ(recipe->reduceNeedMin(), 30);
  EXPECT_EQ(player->allReduceMakeTime().size(), 1);
  // A tier is reached at exactly its number of points.
  player->kingPoint = 30;
  EXPECT_EQ(player->allReduceMakeTime().size(), 2);
  EXPECT_FALSE(player->nextKingBonus());
  EXPECT_FALSE(Master::getNextKingBonusByBonus(player->kingBonus()));
}

TEST(UserData, StampsUsedLastComeFirst) {
  World world;
  world.table<NoticeInfoManager>("{'stampInfoList':[[1,'a',true],[2,'b',false],[3,'c',1]]}");
  auto player = world.player("{'stampHistories':[3,1,2],'stamps':[2,9]}");
  // Stamp 2 moves from the end to the front and isn't listed twice. The next call passes what the
  // lookup finds for id 0, which is not in the table, and changes nothing.
  player->addStampHistory(Master::getStampInfoById(2));
  player->addStampHistory(Master::getStampInfoById(0));
  EXPECT_EQ(player->stampHistories, (std::vector<int>{2, 3, 1}));
  // Stamps 1 and 3 are the defaults, for the number 1 is read as true.
  EXPECT_EQ(player->getDefaultAvailableStamps().size(), 2);
  EXPECT_EQ(player->getBonusStamps().front()->image, "b");
  // An unknown id keeps its place as null, so callers have to check each entry.
  EXPECT_FALSE(player->getBonusStamps().back()) << "the table has no such stamp";
}

// Types 0 and 1 are listed from the item table, so 15000 appears though it was never donated. Type
// 2 shows just what the player has had.
TEST(UserData, DonationsAreListedByTypeOfMaterial) {
  World world;
  world.items(
      "{'15000':{'type':'ItemInfoMaterial'},'15001':{'type':'ItemInfoMaterial'},"
      "'15010':{'type':'ItemInfoMaterial','materialType':2},"
      "'15011':{'type':'ItemInfoMaterial','materialType':2},"
      "'15012':{'type':'ItemInfoMaterial','materialType':2},"
      "'15020':{'type':'ItemInfoMaterial','materialType':1}}");
  auto player = world.player(
      "{'items':{'15010':[15010,0,5],'15011':[15011,1,5],'15012':[15012,1,null]},"
      "'museumDonations':[{'itemInfoId':15001,'num':2},{'itemInfoId':15020,'num':1}]}");
  auto ids = [&](int type) {
    std::vector<int> found;
    for (const auto& donation : player->getMuseumDonationByType(type)) {
      found.push_back(donation->itemInfoId);
    }
    return found;
  };
  EXPECT_EQ(ids(0), (std::vector<int>{15000, 15001}));
  EXPECT_EQ(ids(1), std::vector<int>{15020});
  // Having had an item is judged by its date, not its number: 15010 is listed with 0 pieces, and
  // 15012, with one piece but no date, isn't.
  EXPECT_EQ(ids(2), (std::vector<int>{15011, 15010})) << "only those that he ever had";
  // Counts kinds donated, not pieces or listed entries: 15001 alone, though 2 of it were given.
  EXPECT_EQ(player->getDonationTypeNum(0), 1);
}

// The record holds the hour of the reset, the count and the time of the last change. The clock
// stands one second before five, so a single step crosses the reset.
TEST(DailyCounter, BeginsAnewAtItsHour) {
  World world;
  World::now = QDateTime::fromString("2021-05-10T04:59:59+09:00", Qt::ISODate);
  // in() counts from World::now, so the clock has to be set before this line.
  auto counter = Json::read<DailyCounter>(json("[5,7," + World::in(-1000) + "]"));
  EXPECT_EQ(counter.get(), 7);
  const QDateTime evening = World::now;
  counter.increment(evening);
  EXPECT_EQ(counter.get(), 8);
  World::now = World::now.addSecs(1);
  // The time passed in belongs to the day before, so this increment isn't counted for the new day:
  // the result is 0, not 1 or 9.
  counter.increment(evening);
  EXPECT_EQ(counter.get(), 0);
}

// A plain item shows its number from 2 up, while some internal ones have a unit or a fixed text.
// An item without a usable name is shown as unknown with its id, whether it is in the table
// (30002) or not (404).
TEST(Item, IsNamedByItsKind) {
  World world;
  world.items(
      "{'1':{'type':'ItemInfoFood','name':'りんご'},'16001':{'type':'ItemInfoRecipe','name':'いす'}"
      ","
      "'30000':{'type':'ItemInfoInternal'},'30017':{'type':'ItemInfoInternal'},"
      "'30006':{'type':'ItemInfoInternal'},'30016':{'type':'ItemInfoInternal'},"
      "'30002':{'type':'ItemInfoInternal'},"
      "'1001':{'type':'ItemInfoClothes','needLv':8,'unlockShopLevel':3}}");
  struct Case {
    int id, num;
    const char *name, *plain;
  } cases[] = {
      {1, 1, "りんご", "りんご"},
      {1, 5, "りんご×5", "りんご×5"},
      {16001, 1, "いすが製造可能になる", "いす"},
      {30000, 300, "300T", "300T"},
      {30017, 5, "5K", "5K"},
      {30006, 2, "おおきなメダル2枚", "おおきなメダル2枚"},
      {30016, 1, "スペシャルスタンプ", "スペシャルスタンプ"},
      {30002, 1, "不明30002", "不明30002"},
      {404, 1, "不明404", "不明404"},
  };
  for (const Case& c : cases) {
    auto item = Item::create(c.id, c.num);
    EXPECT_EQ(item->displayName(), c.name);
    // With false, a recipe loses the words saying that it can now be made, and the other names
    // stay as they are.
    EXPECT_EQ(item->getDisplayName(false), c.plain);
  }
  // An item missing from the table can still be created and asked for its name.
  EXPECT_EQ(Item::create(404, 1)->name(), "不明なアイテム");
  EXPECT_EQ(Item::create(1001, 1)->needLevel(), 8);
  EXPECT_EQ(Item::create(1001, 1)->rank(), 3);
}

}  // namespace
