/*
 * Checks jobs, souvenirs from travel, item making, the shop and the layout of a room, each in a
 * small made-up world. A test builds a World, hands it tables, items or a player as JSON text in
 * single quotes, and then asks the records read from it. Dates hang on World::now: World::in()
 * writes an offset from it in milliseconds, and some tests move that clock forward midway, so the
 * order of their steps matters. The Room fixture gives the last three tests one shared catalogue
 * of items.
 */
#include <gtest/gtest.h>

#include "model/shop/Shop.h"
#include "platform/driver/Driver.h"
#include "quorbi/model/QuorbiApplication.h"
#include "quorbi/model/Setting.h"
#include "service/Services.h"
#include "service/Valentine2018Service.h"
#include "support/World.h"

namespace {

// Both ends are offsets in milliseconds from World::now at the moment of the call. After the clock
// is moved, the same arguments give other dates.
QString period(qint64 from, qint64 to) {
  return "{'start':" + World::in(from) + ",'end':" + World::in(to) + "}";
}

TEST(Work, PaysByRank) {
  World world;
  auto work =
      world
          .table<WorkInfoManager>(
              "{'workInfoList':[{'id':3,'salary':100,'upRate':0.25,'addFatigue':15,'bonusMile':5,"
              "'rankUpNeedCounts':[0,3,10]}]}")
          ->getById(3);
  // An upRate of 0.25 adds a quarter of the salary for each rank above the first. Rank 2 would be
  // 125 and comes out as 120, while the 150 of rank 3 stays as it is.
  EXPECT_EQ(work->calcSalary(1), 100);
  EXPECT_EQ(work->calcSalary(2), 120);
  EXPECT_EQ(work->calcSalary(3), 150);
  // Count, expected rank, and how many more times the job is needed for the next rank. With the
  // steps 0, 3 and 10, a count of 5 has passed 3, so the rank is 2 and 10 - 5 = 5 are left. The
  // last rank has nothing left to reach.
  const int counts[][3] = {{0, 1, 3}, {5, 2, 5}, {10, 3, 0}};
  for (auto [count, rank, rest] : counts) {
    auto progress = make<WorkRank>();
    progress->workInfoId = 3;
    progress->count = count;
    EXPECT_EQ(progress->getRank(), rank);
    EXPECT_EQ(progress->nextRankNeedCount(), rest);
  }
  // A rank whose job isn't in the table answers with the lowest rank and 0 instead of failing.
  auto unknown = make<WorkRank>();
  unknown->workInfoId = 99;
  EXPECT_EQ(unknown->getRank(), 1);
  EXPECT_EQ(unknown->nextRankNeedCount(), 0);
  EXPECT_EQ(work->getAddFatigue(), 15);
  // Master::getCurrentCampaign() gives nothing at level 9 and answers from level 10, so the player
  // needs this level for the campaign to count.
  world.player("{'level':10}");
  world.table<CampaignManager>(
      "{'campaignList':[{'workFatigue':50,'workMile':150,'startDate':0,"
      "'endDate':" +
      World::in(1) + "}]}");
  // Both rates are percentages, and a half goes up: 15 * 50% = 7.5 becomes 8, and 5 * 150% = 7.5
  // becomes 8 as well.
  EXPECT_EQ(work->getAddFatigue(), 8);
  EXPECT_EQ(work->getMile(), 8);
  auto running = Json::read<Work>(json("{'rewardTolmiBase':150,'rewardTolmiRate':50}"));
  EXPECT_EQ(running.rewardTolmi(), 75);
  EXPECT_EQ(Json::read<WorkBonusWeight>(json("[-1,20]")).toString(), "なし:20");
}

TEST(Work, IsThereForWhoHasUnlockedIt) {
  World world;
  // A job is available if its period runs, the level is reached and the player has unlocked it.
  // The end is outside the period, so one that ends at this very moment is over. "Soon" means a
  // start within the next day, 23 hours but not 25, and holds even for a job that isn't unlocked.
  // A period gone by doesn't hide a later one, and without periods the job is neither available
  // nor soon.
  struct Case {
    QString periods;
    int level;
    bool unlocked, available, soon;
  } cases[] = {
      {period(-1, 1), 5, true, true, false},
      {period(-1, 1), 5, false, false, false},
      {period(-1, 1), 4, true, false, false},
      {period(-1, 0), 5, true, false, false},
      {period(23 * Hour, 2 * Day), 5, false, false, true},
      {period(25 * Hour, 2 * Day), 5, true, false, false},
      {period(-Day, -1) + "," + period(Hour, 2 * Hour), 5, true, false, true},
      {"", 5, true, false, false},
  };
  for (const Case& c : cases) {
    auto work = world
                    .table<WorkInfoManager>("{'workInfoList':[{'id':3,'needLevel':5,'durations':[" +
                                            c.periods + "]}]}")
                    ->getById(3);
    auto player = world.player("{'workRanks':{'3':{'workInfoId':3}}}");
    player->level = c.level;
    player->getOrCreateWorkRank(*work)->available = c.unlocked;
    EXPECT_EQ(work->isAvailable(*player, World::now), c.available) << c.periods;
    EXPECT_EQ(work->isSoonAvailable(*player, World::now), c.soon) << c.periods;
  }
  EXPECT_TRUE(Json::read<Durations>(json("[" + period(0, Day) + "]")).isLimited());
  EXPECT_FALSE(
      Json::read<Durations>(json("[{'start':1420070400000,'end':4070908800000}]")).isLimited());
  // The same questions twenty years on. A long period with one day left is still not limited, so
  // its whole length counts and not what remains of it.
  World::now = World::now.addYears(20);
  EXPECT_TRUE(Json::read<Durations>(json("[" + period(0, Day) + "]")).isLimited());
  EXPECT_FALSE(Json::read<Durations>(json("[{'start':1420070400000,'end':" + World::in(Day) + "}]"))
                   .isLimited());
}

TEST(Travel, AnUnknownSouvenirIsPassedOver) {
  World world;
  world.items("{'15001':{'type':'ItemInfoMaterial'}}");
  // 15999 isn't in the catalogue. It leaves no null in the list, so a caller can use each entry
  // unchecked.
  auto items = Json::read<Travel>(json("{'giftCandidates':[15999,15001]}")).giftCandidateItems();
  ASSERT_EQ(items.size(), 1);
  EXPECT_EQ(items[0]->id, 15001);
}

TEST(Travel, SouvenirsAreSorted) {
  World world;
  auto table = world.table<TravelInfoManager>(
      "{'travelInfoList':[{'id':3,'giftRate':[[15011,10],[300,10],[250,10],[900,30]],"
      "'eventGiftStartDate':" +
      World::in(1) +
      ",'eventGiftRate':[[77,1]],'script':'../x'},"
      "{'id':21},{'id':7},{'id':1}]}");
  auto travel = table->getById(3);
  std::vector<int> gifts;
  for (const ItemAndWeight& gift : travel->getCurrentGiftRate()) gifts.push_back(gift.itemInfoId);
  // The heaviest comes first, and equal weights go by rising id: 900 with 30, then 250, 300 and
  // 15011 with 10 each. The event's gift 77 is missing because its start is still a millisecond
  // away.
  EXPECT_EQ(gifts, (std::vector<int>{900, 250, 300, 15011}));
  EXPECT_TRUE(travel->scriptPath().isEmpty()) << "it would lead out of the folder";
  // This moves the clock exactly onto eventGiftStartDate; the start itself belongs to the event.
  World::now = World::now.addMSecs(1);
  EXPECT_TRUE(travel->getGiftWeight(77));

  std::vector<int> all;
  for (const auto& info : table->getAllTravelInfos()) all.push_back(info->id);
  // Falling ids, and without 21, which getById() still finds below.
  EXPECT_EQ(all, (std::vector<int>{7, 3, 1}));
  Driver driver;
  // The services are set up before calcGiftRate() is asked. Neither 21 nor 7 has a giftRate in
  // this table, and the answer is an empty list.
  Services::init({.defaultApplication = make<QuorbiApplication>()});
  EXPECT_TRUE(table->getById(21)->calcGiftRate().empty());
  EXPECT_TRUE(table->getById(7)->calcGiftRate().empty());
}

TEST(MakeItem, CostsForEachStartedHour) {
  World world;
  world.table<Versions>("{'makeItemCompleteImmediatelyHoursBy10k':1}");
  // Time left and expected price. Each started hour costs 10, so a single millisecond over the
  // hour already makes it 20. What is finished or long overdue costs nothing, and the price
  // doesn't turn negative.
  const std::pair<qint64, int> cases[] = {
      {Hour / 2, 10}, {Hour, 10}, {Hour + 1, 20}, {0, 0}, {-Hour * 5, 0}};
  for (auto [left, price] : cases) {
    MakeItem making;
    making.endDate = World::now.addMSecs(left);
    EXPECT_EQ(making.getImmediatelyCompleteKmoney(), price) << left;
  }
}

TEST(Shop, IsSoldOutWithoutTheSpecialItems) {
  World world;
  world.player("{'level':5}");
  auto shop = Json::read<Ref<Shop>>(json(
      "{'items':[{'index':0,'num':0,'unlockLevel':6,'startDate':'','priceRareItems':[[25000,2]]}],"
      "'holdItem':{'index':-1,'num':1},'kmoneyItem':null,'refreshDate':'2021-05-11T00:00:00Z'}"));
  // The item on hold still has one left, yet the shop counts as sold out: the ordinary items
  // decide.
  EXPECT_TRUE(shop->soldOut());
  // Locked because the item asks for level 6 and the player has 5.
  EXPECT_TRUE(shop->items[0]->lock());
  EXPECT_EQ(shop->items[0]->priceRareItems[0]->num, 2);
  EXPECT_TRUE(shop->holdItem->holdItem() && !shop->kmoneyItem);
  // One piece is enough to end the sold-out state, even though the item is still locked for this
  // player.
  shop->items[0]->num = 1;
  EXPECT_FALSE(shop->soldOut());
}

// The catalogue marks 13001 and 13002 as overfloor and 5001 as immovable, and it has no wall at
// all. The tests below rest on these differences.
struct Room : testing::Test {
  World world;

  void SetUp() override {
    world.items(
        "{'13000':{'type':'ItemInfoSmallObj'},'13001':{'type':'ItemInfoSmallObj','overfloor':true},"
        "'13002':{'type':'ItemInfoSmallObj','overfloor':true},'14000':{'type':'ItemInfoCeiling'},"
        "'15000':{'type':'ItemInfoMaterial'},'50001':{'type':'ItemInfoCase'},"
        "'5001':{'type':'ItemInfoTable','immovable':true},'6000':{'type':'ItemInfoObj'},"
        "'3000':{'type':'ItemInfoFloor'}}");
  }
};

TEST_F(Room, PlacementsTravelAsLists) {
  // What is read and what is written back. The fifth number follows the fourth, so 50001,7 becomes
  // 50001,50001. A 2 in last place comes back as 0, and places missing at the end are filled with
  // 0, not with -1.
  const std::pair<const char*, const char*> cases[] = {
      {"[13000,120,170,-1,-1,0]", "[13000,120,170,-1,-1,0]"},
      {"[15000,60,220,50001,7,1]", "[15000,60,220,50001,50001,1]"},
      {"[13000,1,2,-1,-1,2]", "[13000,1,2,-1,-1,0]"},
      {"[13000,1,2]", "[13000,1,2,0,0,0]"},
  };
  for (auto [sent, written] : cases) {
    EXPECT_EQ(Json::write(Json::read<DecoPlacement>(json(sent))), json(written)) << sent;
  }
  // In a case like this the thing placed is the material: the case is found through the fourth
  // number, and there is no deco item.
  auto material = Json::read<DecoPlacement>(json(cases[1].first));
  EXPECT_TRUE(material.isMaterial() && material.getItemInfoCase() && !material.itemInfoDeco());
}

TEST_F(Room, WhatLiesOnTheFloorIsBehindAllElse) {
  auto layout = Json::read<DecoLayout>(
      json("{'smallObjBehindObjPlacements':[[13000,1,0,-1,-1,0]],'smallObjPlacements':[[13002,2,0,-"
           "1,-1,0]],"
           "'smallObjFrontPlacements':[[13000,3,0,-1,-1,0],[13001,4,0,-1,-1,0],[404,5,0,-1,-1,0]],"
           "'ceilingPlacements':null,'other':[1]}"));
  std::vector<int> behind;
  for (const auto& placement : layout.smallObjBehindObjPlacements) behind.push_back(placement.x);
  // Reading moves the overfloor items into the list behind, ahead of what was there: 13002 at x 2,
  // 13001 at x 4, then 13000 at x 1.
  EXPECT_EQ(behind, (std::vector<int>{2, 4, 1}));
  // 13000 and the unknown 404 stay in front; an id without an item isn't thrown away.
  EXPECT_EQ(layout.smallObjFrontPlacements.size(), 2);
  EXPECT_EQ(layout.getPlacedTotalNum(), 5);
  EXPECT_EQ(layout.getPlacedNum(*Master::getItemInfoById(13000)), 2);
  // The sum takes in 404 too, although the catalogue can't tell its kind.
  EXPECT_EQ(layout.getPlacedSum(*Master::getItemInfoById(13000)->kind()), 5);
  // A floor isn't something that is placed, so asking for its number is an error and not 0.
  EXPECT_THROW(layout.getPlacedNum(*Master::getItemInfoById(3000)), std::invalid_argument);
  // Writing and reading once more neither loses nor doubles a placement.
  EXPECT_EQ(Json::read<DecoLayout>(Json::write(layout)).getPlacedTotalNum(), 5);
}

TEST_F(Room, FurnitureMayChangePlaces) {
  Equipments equipments = Equipments::newInstance();
  equipments.tableX = equipments.objX = -40;
  EXPECT_EQ(equipments.getTableX(), 0) << "it can't be moved";
  EXPECT_EQ(equipments.getObjX(), -40);
  // The immovable 5001 now stands in the other slot too. Being fixed goes with the item and not
  // with the slot, so getObjX() below turns from -40 to 0.
  equipments.equipTableAsObj(*Master::getItemInfoById(5001));
  equipments.equip(*Master::getItemInfoById(14000));
  EXPECT_EQ(equipments.objId, 5001);
  EXPECT_EQ(equipments.tableId, 5001);
  EXPECT_TRUE(equipments.obj() && equipments.floor() && !equipments.wall());
  EXPECT_EQ(equipments.getObjX(), 0);
}

}  // namespace
