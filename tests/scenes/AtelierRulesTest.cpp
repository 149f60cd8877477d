/*
 * Checks the rules of the atelier and museum against a small catalogue and one viewer, then drives
 * the window that lists ways to get a material. The tests change the viewer's recipes, items,
 * donations and level directly and ask the helpers again, so the answers must follow the current
 * state.
 */
#include "helper/item/ItemInfoUtil.h"
#include "helper/museum/MuseumHelper.h"
#include "model/PerRun.h"
#include "model/player/FlagId.h"
#include "scenes/atelier/MakeRules.h"
#include "scenes/atelier/modes/RecipeListByLevelMode.h"
#include "support/Screen.h"
#include "support/World.h"
#include "ui/material/HowToGetMaterialWindow.h"

namespace {

struct AtelierRulesTest : ScreenTest {
  AtelierRulesTest() {
    startServices();
    World::items(R"({
      '1001': {'type':'ItemInfoClothes', 'name':'ぼうし', 'needLv':20},
      '15001': {'type':'ItemInfoMaterial', 'name':'コイン', 'icon':'coin_chara_neko'},
      '15002': {'type':'ItemInfoMaterial', 'name':'いと', 'bonus':[
        {'id':7, 'num':10, 'bonus':[15001,1]}, {'id':1, 'num':5, 'bonus':[15001,1]},
        {'id':9, 'num':5, 'bonus':[1001,1]}]},
      '15003': {'type':'ItemInfoMaterial', 'materialType':2, 'noGive':true},
      '16001': {'type':'ItemInfoRecipe', 'name':'ぼうし', 'unlockLevel':1, 'makeItemId':1001,
                'needItems':[[15002,3]], 'needTolmi':50, 'availableTimes':2},
      '16002': {'type':'ItemInfoRecipe', 'unlockLevel':4, 'makeItemId':15001}
    })");
    UserData::setViewer(user);
    beginNextRun();
  }
  static Ref<ItemInfoMaterial> material(int id) {
    return Master::getItemInfoById(id).as<ItemInfoMaterial>();
  }

  Ref<UserData> user = make<UserData>();
};

// Each row is checked before its mend runs, so a mend prepares the row below and the order of rows
// matters. At first every obstacle applies: the counter equals availableTimes at 2, 2 of 3 threads
// are held, and tolmi is 49 of 50. A recipe under way is told first by directRefusal but only
// third by refusal. The level shows up in shortfall alone.
TEST_F(AtelierRulesTest, ObstaclesAreToldInTheirOrder) {
  auto recipe = Master::getItemInfoById(16001).as<ItemInfoRecipe>();
  user->makeItem.recipeId = 16002;
  user->makeItem.recipeCounter[16001] = 2;
  user->getOrCreateItem(15002)->num = 2;
  user->tolmi = 49;
  struct Step {
    const char *refusal, *direct, *shortfall;
    std::function<void()> mend;
  };
  for (const Step& step : std::vector<Step>{
           {"まずは", "既にア", "材料が", [&] { user->makeItem.recipeId = 16000; }},
           {"まずは", "まずは", "材料が",
            [&] {
              user->makeItem.recipeId = 16002;
              user->flags.set(FlagId::DECO_TUTORIAL_DONE_COMPLETE_MAKE);
            }},
           {"ぼうし", "既にア", "材料が", [&] { user->makeItem.recipeCounter[16001] = 1; }},
           {"既にア", "既にア", "材料が",
            [&] {
              user->makeItem.recipeId = 16000;
              user->makeItem.recipeCounter[16001] = 2;
            }},
           {"ぼうし", "ぼうし", "材料が",
            [&] {
              user->makeItem.recipeCounter[16001] = 1;
              // An end date equal to the present moment already counts as over.
              recipe->endDate = GameClock::now();
            }},
           {"そのレ", "そのレ", "材料が", [&] { recipe->endDate = {}; }},
           {"材料が", "材料が", "材料が", [&] { user->getItem(15002)->num = 3; }},
           {"トルミ", "トルミ", "お金が", [&] { user->tolmi = 50; }},
           {"", "", "レベル", [&] { user->level = 20; }},
           {"", "", "", [] {}}}) {
    EXPECT_EQ(MakeRules::refusal(*recipe).left(3), step.refusal);
    EXPECT_EQ(MakeRules::directRefusal(*recipe).left(3), step.direct);
    EXPECT_EQ(MakeRules::shortfall(*recipe).left(3), step.shortfall);
    step.mend();
  }
}

// A page holds eight tabs, and 0 takes the first. Ten levels make 11 tabs, split 8 and 3, while
// seven fill the first page exactly and leave the second empty.
TEST_F(AtelierRulesTest, LevelTabsCountDownAfterTheSpecialOne) {
  using Levels = std::vector<int>;
  EXPECT_EQ(RecipeListByLevelMode::levelsOfPage(10, 0), (Levels{0, 10, 9, 8, 7, 6, 5, 4}));
  EXPECT_EQ(RecipeListByLevelMode::levelsOfPage(10, 1), (Levels{3, 2, 1}));
  EXPECT_EQ(RecipeListByLevelMode::levelsOfPage(7, 1), Levels());
}

TEST_F(AtelierRulesTest, TheMuseumsNextBonusIsTheNearestThatIsLeft) {
  const ItemInfoMaterial& thread = *material(15002);
  EXPECT_EQ(MuseumHelper::getNextBonus(*material(15001))->num, 0);
  // Before a donation record exists the answer is the bonus listed first, not the one with the
  // smallest num.
  EXPECT_EQ(MuseumHelper::getNextBonus(thread)->id, 7);
  Ref<MuseumDonation> given = user->getOrCreateMuseumDonation(thread);
  // Bonuses 1 and 9 both need 5, so their order in the list decides, and 7 with its 10 comes last.
  // Once all are received the result has id 0 instead of being null.
  for (int next : {1, 9, 7, 0}) {
    EXPECT_EQ(MuseumHelper::getNextBonus(thread)->id, next);
    given->receivedBonus.push_back(next);
  }

  user->getOrCreateItem(15002)->num = 2;
  user->getOrCreateItem(15003)->num = 1;
  EXPECT_EQ(MuseumHelper::getHasMaterialArray().size(), 2u);
}

TEST_F(AtelierRulesTest, WaysToAMaterialPutWhatWasGotLastAndTurnPages) {
  // This result is dropped on purpose: the second call must reflect the bonus received in between.
  HowToGetMaterialData::getDatas(material(15001));
  user->getOrCreateMuseumDonation(*material(15002))->receivedBonus = {7};
  auto ways = HowToGetMaterialData::getDatas(material(15001));
  ASSERT_EQ(ways.size(), 4u);
  EXPECT_EQ(std::get<Ref<MuseumBonusAndMaterial>>(ways.back())->bonus->id, 7);

  // Five copies in the middle make nine ways, enough for a second page, and leave the received
  // bonus at the end.
  ways.insert(ways.begin() + 1, 5, ways[1]);
  auto scene = push<Scene>();
  HowToGetMaterialWindow::show(scene, material(15001), ways);
  see("工房レベル4で製造可能になる");
  EXPECT_FALSE(canTap("btnLeft") || shows("icon_got"));
  tap("btnCharaCoin");
  tap("OK");
  tap("btnRight");
  see("いと 10個の寄贈ボーナス");
  EXPECT_TRUE(shows("icon_got"));
  EXPECT_FALSE(canTap("btnRight") || shows("btnCharaCoin"));
  tapAt({20, 20});
  seeNo("コインの入手方法");

  HowToGetMaterialWindow::show(scene, Master::getItemInfoById(1001));
  see("入手方法は不明です。");
}

}  // namespace
