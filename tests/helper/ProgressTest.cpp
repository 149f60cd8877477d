#include "helper/player/BeginnerChallengeHelper.h"
#include "helper/player/DecoTutorialStatus.h"
#include "helper/player/ExplainStatus.h"
#include "helper/player/TutorialStatus.h"
#include "helper/player/UserDataStatusHelper.h"
#include "support/Screen.h"
#include "support/World.h"

namespace {

struct ProgressTest : ScreenTest {
  using Questions = std::vector<std::pair<const char*, bool (*)()>>;

  static QString thoseTrue(const Questions& questions) {
    QStringList names;
    for (const auto& [name, holds] : questions) {
      if (holds()) names << name;
    }
    return names.join(" ");
  }

  World world;
  Ref<UserData> player = World::player("{'id':'me', 'level':1, 'hungry':40, 'clean':45}");
  ClientStatus& device = ClientStatus::instance();
};

TEST_F(ProgressTest, TheOpeningTutorialStepByStep) {
  using T = TutorialStatus;
  auto job = World::table<WorkInfoManager>("{'workInfoList':[{'id':1}]}")->getById(1);
  auto due = [] {
    return thoseTrue({{"ate", T::completeFirstEat},
                      {"bath?", T::wantFirstBath},
                      {"bathed", T::completeFirstBath},
                      {"stroke?", T::wantFirstStroke},
                      {"work?", T::wantFirstWork},
                      {"worked", T::occurAfterFistWorkTalk},
                      {"shop?", T::wantFirstShop},
                      {"equip?", T::wantFirstEquip}});
  };
  const std::pair<std::function<void()>, const char*> steps[] = {
      {[&] { device.setFlag(ClientFlagId::TUTORIAL_COMPLETE_FIRST_TALK); }, "bath?"},
      {[&] { player->hungry = 41; }, "ate bath?"},
      {[&] { player->clean = 46; }, "ate bathed"},
      {[&] { player->userName = "みのり"; }, "ate stroke?"},
      {[&] { player->level = 2; }, "ate"},
      {[&] { device.setFlag(ClientFlagId::TUTORIAL_COMPLETE_KURAGE_GREETING); }, "ate work?"},
      {[&] { player->getOrCreateWorkRank(*job)->count = 1; }, "ate worked"},
      {[&] { device.setFlag(ClientFlagId::TUTORIAL_COMPLETE_AFTER_FIRST_WORK); }, "ate shop?"},
      {[&] { device.setFlag(ClientFlagId::FIRST_BUY); }, "ate shop? equip?"},
      {[&] { device.setFlag(ClientFlagId::FIRST_EQUIP); }, "ate shop?"},
      {[&] { player->flags.set(FlagId::COMPLETE_OPENING_TUTORIAL, true); }, "ate bathed"}};
  for (const auto& [take, expected] : steps) {
    take();
    EXPECT_EQ(due(), expected);
  }

  // On a new device the server's word is enough.
  device.flags.assign(ClientStatus::FLAG_NUM, false);
  EXPECT_TRUE(T::completeFirstTalk() && T::completeAfterFirstEat() && T::completeFirstVisitTalk() &&
              T::completeKurageGreeting() && T::completeAfterFirstWork());
  // Without a record the device's isn't.
  device.flags.assign(ClientStatus::FLAG_NUM, true);
  World::player("{}");
  EXPECT_FALSE(T::doneFirstEat() || T::doneFirstBath() || T::completeNaming() ||
               T::wantFirstWork());
}

TEST_F(ProgressTest, OneStepOfTheDecorationTutorialIsDueAtATime) {
  using D = DecoTutorialStatus;
  const Questions steps{{"kurage", D::notDoneKurageTalk},     {"travel", D::notDoneFirstTravel},
                        {"universe", D::notDoneUniverseTalk}, {"start", D::notDoneStartMake},
                        {"made", D::notDoneCompleteMake},     {"layout", D::notDoneLayoutDeco},
                        {"last", D::notShowLastExplain}};
  player->level = 8;
  EXPECT_EQ(thoseTrue(steps), "");
  EXPECT_FALSE(D::nowTutorialing());
  player->level = 9;
  for (int i = 0; i < 7; ++i) {
    EXPECT_EQ(thoseTrue(steps), steps[i].first);
    EXPECT_TRUE(D::nowTutorialing());
    player->flags.set(30 + i, true);
  }
  EXPECT_EQ(thoseTrue(steps), "");
  EXPECT_TRUE(D::completeAll());
}

TEST_F(ProgressTest, TheOperatorsCreatureIsNoRealFriend) {
  player->friendIds = {"tekipomul"};
  EXPECT_TRUE(ExplainStatus::noFriendWithoutTeki());
  EXPECT_FALSE(ExplainStatus::needTekipomulTutorial());
  device.setFlag(ClientFlagId::DONE_EXPLAIN_NOTIFICATION);
  EXPECT_TRUE(ExplainStatus::needTekipomulTutorial());
  player->level = 6;
  EXPECT_FALSE(ExplainStatus::needTekipomulTutorial());
  player->friendIds = {"yui"};
  EXPECT_FALSE(ExplainStatus::noFriendWithoutTeki());
}

TEST_F(ProgressTest, EachSpecialTalkComesOnceWhenItsThingsAreInTheRoom) {
  World::items(R"({
    '1001': {'type':'ItemInfoClothes', 'script':'hat', 'relationItems':[4001, 8001]},
    '4001': {'type':'ItemInfoWall', 'script':'wall', 'relationItems':[]},
    '3001': {'type':'ItemInfoFloor', 'script':'floor', 'relationItems':[15000]},
    '5001': {'type':'ItemInfoTable', 'script':'table', 'relationItems':null},
    '8001': {'type':'ItemInfoSmallObj'}, '15000': {'type':'ItemInfoMaterial'}
  })");
  player->equipments = {.clothesId = 1001, .wallId = 4001, .floorId = 3001};
  player->equipments.tableId = 5001;
  player->decoLayout.smallObjPlacements = {{.itemInfoId = 8001}, {.itemInfoId = 15000}};
  for (const char* talk : {"hat", "wall", ""}) {
    EXPECT_EQ(UserDataStatusHelper::getSpecialScript(*player), talk);
  }
}

}  // namespace
