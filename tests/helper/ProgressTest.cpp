/*
 * Checks what the game concludes from a player's progress: which tutorial step is due, whether he
 * has a real friend, and which special talk comes next. Progress lives in two places, the player's
 * data, which is the same everywhere, and flags kept on the device. The first test walks through
 * the whole tutorial and asks at each point what a device without flags would make of the same
 * player.
 */
#include "helper/player/BeginnerChallengeHelper.h"
#include "helper/player/DecoTutorialStatus.h"
#include "helper/player/ExplainStatus.h"
#include "helper/player/TutorialStatus.h"
#include "helper/player/UserDataStatusHelper.h"
#include "support/Screen.h"
#include "support/World.h"

namespace {

struct ProgressTest : ScreenTest {
  World world;
  // Set up after the world, since members are built in the order they are declared.
  Ref<UserData> player = World::player("{'id':'me', 'level':1, 'hungry':40, 'clean':45}");
  ClientStatus& device = ClientStatus::instance();
};

TEST_F(ProgressTest, OneStepIsDueAtATimeAndAnotherDeviceKnowsIt) {
  using enum TutorialStep;
  using Device = ClientFlagId;
  // These two only build the deed; the flag is set when the loop runs the row.
  auto tell = [this](Device::Number flag) { return [=, this] { device.setFlag(flag); }; };
  auto turnOn = [this](FlagId::Number flag) { return [=, this] { player->flags.set(flag); }; };
  struct Row {
    // Deeds add up from row to row, so a row can't be moved or left out without changing those
    // after it.
    std::function<void()> deed;
    TutorialStep due, elsewhere;  // on this device, and on one that knows nothing
  };
  World::items("{'1001': {'type':'ItemInfoClothes'}}");
  // A step that leaves a mark in the player's data is known everywhere: hungry going from 40 to 41
  // proves that he has eaten, even where the flag of the first talk is missing. Steps noted only
  // on the device are due again elsewhere, which is why the last column often lags behind.
  // FirstEquip comes up twice: once after the purchase, and again when clothes are in his hands
  // and FIRST_BUY is set.
  const Row rows[] = {{[] {}, FirstTalk, FirstTalk},
                      {tell(Device::TUTORIAL_COMPLETE_FIRST_TALK), FirstEat, FirstTalk},
                      {[this] { player->hungry = 41; }, AfterFirstEat, AfterFirstEat},
                      {tell(Device::TUTORIAL_COMPLETE_AFTER_FIRST_EAT), FirstVisit, AfterFirstEat},
                      {tell(Device::TUTORIAL_COMPLETE_FIRST_VISIT), FirstBath, AfterFirstEat},
                      {[this] { player->clean = 46; }, Naming, Naming},
                      {[this] { player->userName = "みのり"; }, FirstStroke, FirstStroke},
                      {[this] { player->level = 9; }, KurageGreeting, KurageGreeting},
                      {tell(Device::TUTORIAL_COMPLETE_KURAGE_GREETING), FirstWork, KurageGreeting},
                      {[this] { player->work.workInfoId = 1; }, FirstWork, FirstWork},
                      {turnOn(FlagId::COMPLETE_FIRST_WORK), AfterFirstWork, AfterFirstWork},
                      {tell(Device::TUTORIAL_COMPLETE_AFTER_FIRST_WORK), FirstBuy, AfterFirstWork},
                      {[this] { player->collectedItems = 1; }, FirstEquip, AfterFirstWork},
                      {tell(Device::FIRST_BUY), AfterShopping, AfterFirstWork},
                      {[this] { player->items[1001] = Item::create(1001, 3); }, FirstEquip,
                       AfterFirstWork},
                      {tell(Device::FIRST_EQUIP), AfterShopping, AfterFirstWork},
                      {turnOn(FlagId::COMPLETE_OPENING_TUTORIAL), KurageTalk, KurageTalk},
                      {turnOn(FlagId::DECO_TUTORIAL_DONE_KURAGE_TALK), FirstTravel, FirstTravel},
                      {turnOn(FlagId::DECO_TUTORIAL_DONE_FIRST_TRAVEL), UniverseTalk, UniverseTalk},
                      {turnOn(FlagId::DECO_TUTORIAL_DONE_UNIVERSE_TALK), StartMake, StartMake},
                      {[this] { player->makeItem.recipeId = 16001; }, CompleteMake, CompleteMake},
                      {turnOn(FlagId::DECO_TUTORIAL_DONE_COMPLETE_MAKE), LayoutDeco, LayoutDeco},
                      {turnOn(FlagId::DECO_TUTORIAL_DONE_LAYOUT_DECO), LastExplain, LastExplain},
                      {turnOn(FlagId::DECO_TUTORIAL_DONE_EXPLAIN_END), None, None}};
  for (const Row& row : rows) {
    row.deed();
    EXPECT_EQ(TutorialStatus::due(), row.due) << &row - rows;
    // This relies on the order of the enum: the steps from KurageTalk up to, but not including,
    // None.
    EXPECT_EQ(DecoTutorialStatus::nowTutorialing(), row.due >= KurageTalk && row.due < None);
    // Plays the device that knows nothing by swapping in cleared flags of the full length. They
    // have to be put back, or the following rows would lose their history.
    auto known = std::exchange(device.flags, std::vector<bool>(ClientStatus::FLAG_NUM));
    EXPECT_EQ(TutorialStatus::due(), row.elsewhere) << &row - rows;
    device.flags = known;
  }
}

TEST_F(ProgressTest, TheOperatorsCreatureIsNoRealFriend) {
  player->friendIds = {"tekipomul"};
  // The operator's creature is his only friend, and that still counts as having none.
  EXPECT_TRUE(ExplainStatus::noFriendWithoutTeki());
  EXPECT_FALSE(ExplainStatus::needTekipomulTutorial());
  device.setFlag(ClientFlagId::DONE_EXPLAIN_NOTIFICATION);
  // Needs the explained notifications as well as a low level: at 1 it is due, at 6 no longer.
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
  // The floor's talk would need 15000, which is placed in the room, but as a material it doesn't
  // count. The table has null for a list and doesn't speak either, unlike the wall with its empty
  // list.
  player->equipments.tableId = 5001;
  player->decoLayout.smallObjPlacements = {{.itemInfoId = 8001}, {.itemInfoId = 15000}};
  // Each call uses up the talk it returns, so the same player gives three different answers.
  for (const char* talk : {"hat", "wall", ""}) {
    EXPECT_EQ(UserDataStatusHelper::getSpecialScript(*player), talk);
  }
}

}  // namespace
