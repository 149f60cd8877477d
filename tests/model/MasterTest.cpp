/*
 * Checks the tables of game data and the questions asked of them: certificates, bonus tiers,
 * notices, prices, campaigns and recipes. A test puts a table and a player into a World and then
 * asks the record itself, the player or Master, all of which look at the tables and the player set
 * last. Many answers hang on World::now, and the tests put dates right at it to show on which side
 * a border falls. The last test stores tables on the device and reads them back.
 */
#include <gtest/gtest.h>

#include "model/aliases/RecordAliases.h"
#include "model/player/ClientStatus.h"
#include "model/player/FlagId.h"
#include "platform/files/ObjectStore.h"
#include "support/World.h"

namespace {

TEST(Certificates, AppearWhenTheirConditionHolds) {
  World world;
  auto player =
      world.player("{'level':9,'shopLevel':3,'atelierLevel':2,'flags':'AQ==','certs':'Ag=='}");
  // A condition, the text that explains it, and whether the certificate appears. The player has
  // flag 0 and certificate 1. No condition, an empty list of flags and a type nobody knows all let
  // it appear without a text, so a newer kind of condition hides nothing. The text is there
  // whether or not the condition is met.
  struct Case {
    const char *condition, *text;
    bool appears;
  } cases[] = {
      {"null", "", true},
      {"{'type':'ConditionFlags','flags':[0]}", "", true},
      {"{'type':'ConditionFlags','flags':[0,1]}", "", false},
      {"{'type':'ConditionFlags','flags':[]}", "", true},
      {"{'type':'ConditionCerts','certIds':[1,2]}", "いち、にの賞状を達成する", false},
      {"{'type':'ConditionCerts','certIds':[1]}", "いちの賞状を達成する", true},
      {"{'type':'ConditionShopLevel','needLevel':4}", "ショップレベルを4以上にする", false},
      {"{'type':'ConditionAtelierLevel','needLevel':2}", "工房レベルを2以上にする", true},
      {"{'type':'ConditionNew','needLevel':99}", "", true},
  };
  for (const Case& c : cases) {
    auto certs = world.table<CertInfoManager>(
        "{'version':3,'certInfoList':[{'id':1,'name':'いち'},{'id':2,'name':'に'},"
        "{'id':5,'startDate':0,'endDate':" +
        World::in(1) + ",'appearCondition':" + c.condition + "}]}");
    auto cert = certs->getById(5);
    EXPECT_EQ(cert->isAppear(*player, World::now), c.appears) << c.condition;
    EXPECT_EQ(cert->getApeearConditionText(), c.text);
    // The end date itself is already outside.
    EXPECT_FALSE(cert->isAppear(*player, World::now.addMSecs(1))) << "its time is over";
    // Either none or one: certificate 1 is achieved, and 2 has no dates and isn't counted here.
    EXPECT_EQ(player->notAchievedCertInfo().size(), c.appears);
  }
  // The table of the last round still holds, and in it 5 appears. With true, 2 comes in despite
  // its missing dates, and the next line counts the achieved 1 as well.
  EXPECT_EQ(Master::findNotAchievedCertInfo(*player, true).size(), 2);
  EXPECT_EQ(Master::findAppearedCertInfo(*player, true).size(), 3);
  EXPECT_EQ(player->achievedCertInfo().front()->name, "いち");
}

TEST(Certificates, TellWhatToDo) {
  World world;
  world.items(
      "{'999':{'type':'ItemInfoFood','name':'B'},'1000':{'type':'ItemInfoClothes','name':'A'}}");
  auto explain = [](const char* cert) {
    return Json::read<Ref<CertInfo>>(json(cert))->getAchiveExplain();
  };
  // With several items one name stands for all. It is that of 1000 although 999 is written first,
  // since "1000" comes before "999" when the keys are sorted as text.
  EXPECT_EQ(
      explain("{'achieveCondition':{'type':'ConditionMakeItems','makeItems':{'999':2,'1000':3}}}"),
      "Aなどを決められた数以上 製造する");
  EXPECT_EQ(explain("{'achieveCondition':{'type':'ConditionMakeItems','makeItems':{'999':2}}}"),
            "Bを2個 製造する");
  // A text of its own goes before the one made from the condition.
  EXPECT_EQ(explain("{'achieveExplain':'x','achieveCondition':{'type':'ConditionMakeItems'}}"),
            "x");

  auto lasting = [](qint64 ms) {
    return Json::read<Ref<CertInfo>>(
        json("{'startDate':5,'endDate':" + QString::number(5 + ms) + "}"));
  };
  // Exactly sixty days still count as limited; one millisecond more doesn't.
  EXPECT_TRUE(lasting(60 * Day)->isLimited());
  EXPECT_FALSE(lasting(60 * Day + 1)->isLimited());
}

TEST(Certificates, FindTheLockedJobs) {
  World world;
  const QString on = "'startDate':0,'endDate':" + World::in(1);
  world.table<WorkInfoManager>(
      "{'workInfoList':[{'id':4,'durations':[{'start':0,'end':" + World::in(1) + "}]},{'id':5}]}");
  // Four certificates, one of which fits: 1 unlocks a job the player already has, 3 unlocks none,
  // and the time of 4 is over. 2 unlocks job 5, for which the player has no rank.
  auto certs = world.table<CertInfoManager>(
      "{'certInfoList':[{'id':1,'unlockWorkInfoId':4," + on + "},{'id':2,'unlockWorkInfoId':5," +
      on + "},{'id':3," + on + "},{'id':4,'unlockWorkInfoId':5,'startDate':0,'endDate':1}]}");
  auto player = world.player("{'workRanks':{'4':{'workInfoId':4,'available':true}}}");
  auto locked = certs->findLockedWorkCertInfo(*player);
  ASSERT_EQ(locked.size(), 1);
  EXPECT_EQ(locked.front()->id, 2);
}

TEST(KingBonus, IsToldInPages) {
  World world;
  world.items("{'1':{'type':'ItemInfoFood','name':'りんご'}}");
  QString tiers;
  // Six lower tiers, each with a shorter making time for item 1. The last tier, added below, has
  // none of its own.
  for (int i = 0; i < 6; ++i) tiers += "{'point':" + QString::number(i) + ",'makeTime':[1,10]},";
  auto table = world.table<MiniMaster>(
      "{'kingBonusList':[" + tiers + "{'point':9,'smallObjPlaceNum':4,'friendStrokeMileRate':3}]}");
  world.player("{'kingPoint':9}");
  // The tier's pages also tell what the tiers below it brought. Places come first, then making
  // times at five lines a page, so six lines need a second page for the last one.
  auto pages = table->kingBonusList.back()->explains();
  ASSERT_EQ(pages.size(), 3);
  EXPECT_EQ(pages[0],
            "【デコアイテム配置可能数】\n こもの: 4個　　かべはり: 0個　　てんじょう: 0個\n　\n");
  EXPECT_EQ(pages[1].count("りんごの製造時間が10分。\n"), 5);
  EXPECT_EQ(pages[2], "りんごの製造時間が10分。\n");
}

TEST(MiniMaster, TheMaterialShopsDayBeginsAtFive) {
  World world;
  // Monday has three lists, starting at 5, at 9 and far in the future. Of those already begun the
  // latest counts, which is the one from 9.
  auto table = world.table<MiniMaster>(
      "{'personalities':[{'id':1,'name':'normal','nameJp':'ふつう'}],'bottaItems':["
      "{'dayOfWeek':1,'startAt':5,'items':[[15000,3,0]]},{'dayOfWeek':1,'startAt':9,'items':[]},"
      "{'dayOfWeek':1,'startAt':9000000000000},{'dayOfWeek':0,'startAt':1}]}");
  auto monday = QDateTime::fromString("2021-05-10T05:00:00+09:00", Qt::ISODate);
  EXPECT_EQ(table->getBottaItems(monday)->startAt.toMSecsSinceEpoch(), 9);
  // A second before five in the morning it is still Sunday's list.
  EXPECT_EQ(table->getBottaItems(monday.addSecs(-1))->dayOfWeek, 0);
  // The second argument looks days ahead: six days after Monday is Sunday, and for Tuesday, one
  // day ahead, there is no list.
  EXPECT_EQ(table->getBottaItems(monday, 6)->dayOfWeek, 0);
  EXPECT_FALSE(table->getBottaItems(monday, 1));
  EXPECT_EQ(world.player("{'personality':'normal'}")->personalityInfo()->nameJp, "ふつう");
  // A player without a personality gets none, not the first in the table.
  EXPECT_FALSE(world.player("{}")->personalityInfo());
}

TEST(Notices, AreForWhomAndWhenTheySay) {
  World world;
  QString on = ",'startDate':0,'endDate':" + World::in(1) + "}";
  auto table = world.table<NoticeInfoManager>(
      "{'noticeInfoList':[{'id':3" + on + ",{'id':5,'needLv':12" + on +
      ",{'id':6,'endDate':1},{'id':7" + on +
      "],'myRoomBannerList':[{'id':8,'needFlag':0,'notNeededFlag':1" + on + "]}");
  auto player = world.player("{'level':8,'lastNoticeId':3,'flags':'AQ=='}");
  // 3 was the last notice seen, 5 asks for level 12, and 6 has ended, so 7 is left.
  ASSERT_EQ(player->executableNoticeInfo().size(), 1);
  EXPECT_EQ(player->executableNoticeInfo().front()->id, 7);
  player->level = 12;
  player->flags.set(FlagId::COMPLETE_OPENING_TUTORIAL);
  EXPECT_TRUE(player->executableNoticeInfo().empty()) << "the room's tutorial comes first";
  // With the room's tutorial done as well, the notices return, and level 12 now lets in 5 beside
  // 7.
  player->flags.set(36);
  EXPECT_EQ(player->executableNoticeInfo().size(), 2);

  auto banner = table->myRoomBannerList.front();
  // The banner needs flag 0 and must not meet flag 1.
  EXPECT_TRUE(banner->isNeedShow(World::now));
  player->flags.set(1);
  EXPECT_FALSE(banner->isNeedShow(World::now));
  player->flags.set(1, false);
  // After it has been counted once on this device, the banner isn't shown again, although its
  // flags would allow it.
  ClientStatus::instance().incrementMyRoomBannerCount(8);
  EXPECT_FALSE(banner->isNeedShow(World::now));
}

TEST(Versions, PricesAndSeasons) {
  World world;
  // One look ends at the very moment the next begins. The new one is found, so a start is inside
  // its period and an end outside. The version number is larger than a signed 32-bit integer can
  // hold.
  auto versions = world.table<Versions>(
      "{'appVersion':4000000000,'expandMaxMaterialNumCost':300,'uiInfoList':["
      "{'startDate':0,'endDate':" +
      World::in(0) +
      ",'shopBg':'old'},"
      "{'startDate':" +
      World::in(0) + ",'endDate':" + World::in(9) + ",'shopBg':'new'}]}");
  EXPECT_EQ(versions->appVersion, 4'000'000'000u);
  EXPECT_EQ(versions->currentUIInfo()->shopBg, "new");
  auto player = world.player("{'maxMaterialNum':95}");
  // Below 100 places the price is 100, whatever the table says; from 100 on the table's 300
  // applies.
  EXPECT_EQ(versions->expandMaxMaterialNumCost(), 100);
  player->maxMaterialNum = 100;
  EXPECT_EQ(versions->expandMaxMaterialNumCost(), 300);
}

TEST(Campaigns, AreForWhomAndWhenTheySay) {
  World world;
  // Here the end date itself still counts, unlike in the campaign list further down. needPlayDays
  // isn't a minimum: for a player of seven days 7 fits and 6 doesn't. Once begun, a campaign goes
  // on above its highest level and without the campaign it depends on.
  struct Case {
    QString campaign;
    int level;
    bool current;
  } cases[] = {
      {"'startDate':0,'endDate':null", 1, true},
      {"'startDate':" + World::in(1), 1, false},
      {"'endDate':" + World::in(0), 1, true},
      {"'endDate':" + World::in(-1), 1, false},
      {"'needLevel':5", 4, false},
      {"'needLevelLower':20", 21, false},
      {"'needPlayDays':7", 1, true},
      {"'needPlayDays':6", 1, false},
      {"'needCampaignId':2", 1, false},                             // not begun
      {"'id':4,'needCampaignId':2,'needLevelLower':20", 21, true},  // begun: at any level
  };
  for (const Case& c : cases) {
    auto table = world.table<CampaignManager>("{'loginCampaigns':[{" + c.campaign + "}]}");
    // The player has a stamp in campaign 4, which is how a campaign counts as begun.
    auto player = world.player("{'loginStamps':[[4,1,5]]}");
    player->level = c.level;
    player->created = World::now.addMSecs(-7 * Day);
    // The size is compared with a bool, so it must be exactly 0 or 1.
    EXPECT_EQ(table->getCurrentLoginCampaigns().size(), c.current) << c.campaign;
  }

  QString period = "{'start':0,'end':" + World::in(1) + "}";
  QString dates = "'startDate':0,'endDate':" + World::in(1);
  // "over" ends at this very moment and is out. Of the two that run, the first in the list is
  // taken.
  world.table<CampaignManager>(
      "{'campaignList':[{'name':'over','startDate':0,'endDate':" + World::in(0) +
      "},{'name':'on'," + dates + "},{'name':'later'," + dates + "}],'roomContests':[{'id':1," +
      dates + ",'likeBonus':null}],'strokeMileCampaigns':[{'period':" + period +
      ",'strokeMileRate':7}],"
      "'videoRewardCampaigns':[{'period':" +
      period + ",'kmoney':3}]}");
  auto player = world.player("{'level':8}");
  // The kinds open at different levels: nothing for strokes at 8, the stroke rate at 9, and the
  // campaign and the room contest at 10.
  EXPECT_FALSE(Master::currentStrokeMileCampaign());
  player->level = 9;
  EXPECT_EQ(player->strokeMileRate(), 7);
  EXPECT_FALSE(Master::getCurrentCampaign() || Master::getCurrentRoomContest());
  player->level = 10;
  EXPECT_EQ(Master::getCurrentCampaign()->name, "on");
  EXPECT_EQ(Master::getCurrentRoomContest()->id, 1);
  EXPECT_EQ(Master::getCurrentVideoRewardKmoneyAmount(), 3);
}

TEST(Recipes, AreThereByLevelOrAsAnItemAndInSeason) {
  World world;
  QString recipe = "{'type':'ItemInfoRecipe','makeItemId':1,'needItems':[[15000,2,null]]";
  world.items(
      "{'1':{'type':'ItemInfoFood'},'15000':{'type':'ItemInfoMaterial'},"
      "'16001':" +
      recipe +
      ",'unlockLevel':3},"
      "'16002':" +
      recipe +
      ",'unlockLevel':4},"
      "'16003':" +
      recipe +
      "},"
      "'16004':" +
      recipe + ",'unlockLevel':1,'startDate':0,'endDate':" + World::in(0) +
      "},"
      "'16005':" +
      recipe + ",'unlockLevel':1,'startDate':0,'endDate':" + World::in(1) +
      "},"
      "'16006':" +
      recipe + ",'unlockLevel':1,'availableTimes':2}}");
  // The atelier level 3 opens 16001 but not 16002. 16003 has no level and is there because the
  // player owns it as an item. The materials are enough for one making, and 16006 has been made as
  // often as it may be.
  world.player(
      "{'atelierLevel':3,'items':{'16003':[16003,1,5],'15000':[15000,2,5]},"
      "'makeItem':{'recipeId':16000,'recipeCounter':{'16006':2}}}");
  auto ids = [](const Master::Recipes& recipes) {
    std::vector<int> found;
    for (const auto& recipe : recipes) found.push_back(recipe->id);
    return found;
  };
  auto food = Master::getItemInfoById(1), material = Master::getItemInfoById(15000);
  // 16004 ended just now and is out. 16006 is used up but still listed; it goes missing only among
  // the makable ones two lines down.
  EXPECT_EQ(ids(Master::findAvailableRecipe()), (std::vector<int>{16001, 16003, 16005, 16006}));
  // With true, just the recipes with a season are left.
  EXPECT_EQ(ids(Master::findAvailableRecipe(true)), std::vector<int>{16005});
  EXPECT_EQ(ids(Master::findMakableRecipe()), (std::vector<int>{16001, 16003, 16005}));
  EXPECT_EQ(Master::findAvailableRecipeByItemInfo(classOf<ItemInfo>()).size(), 4);
  EXPECT_EQ(Master::findAvailableRecipeByItemInfoMaterial(*material, true).size(), 5);
  // An id that no recipe needs, like 3, adds nothing and does no harm.
  EXPECT_EQ(Master::findAvailableRecipeByItemInfoMaterialIds({3, 15000}).size(), 4);
  // With both switches on, level and season no longer matter and all six come.
  EXPECT_EQ(Master::getRecipesByItemInfo(*food, true, true).size(), 6);
  EXPECT_EQ(Master::getRecipeByItemInfo(*food)->id, 16001);
}

TEST(Tables, ComeBackFromTheDevice) {
  // Conditions and other records inside a table come back in their own class, so the aliases must
  // be registered before anything is stored.
  RecordAliases::registerAll();
  // ASSERT_TRUE leaves just this lambda, which therefore can't return a value; the other tables
  // are still checked. The version is compared apart from the fields, to show that it was stored
  // too.
  auto same = [](auto table) {
    auto stored = ObjectStore::fromBytes<decltype(table)>(ObjectStore::toBytes(table));
    ASSERT_TRUE(stored);
    EXPECT_EQ(Json::fields(**stored), Json::fields(*table));
    EXPECT_EQ((*stored)->version, 7);
  };
  same(Json::read<Ref<WorkInfoManager>>(
      json("{'version':7,'workInfoList':[{'id':3,'durations':[{'start':5,'end':6}]}]}")));
  same(Json::read<Ref<CertInfoManager>>(
      json("{'version':7,'certInfoList':[{'id':3,'bonus':[[1,2,null]],'appearCondition':{'type':"
           "'ConditionFlags','flags':[3]}}]}")));
  same(Json::read<Ref<MiniMaster>>(
      json("{'version':7,'personalities':[{'name':'a'}],'kingBonusList':[{'makeTime':[3,4]}]}")));
}

}  // namespace
