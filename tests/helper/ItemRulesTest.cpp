/*
 * Checks the rules for items: their names, their order, what is owned, used, made, wished for and
 * given away. A small table of items is shared by the tests, and each test builds players out of
 * plain counts. Most answers are lists, which are turned into short strings so that one comparison
 * covers contents, numbers and order. Many helpers look at the global viewer, so the player must
 * be put in place before they are asked; the wish and present helpers also take another user. The
 * atelier test goes on to the toasts and scenes.
 */
#include "helper/item/AtelierSignalHandler.h"
#include "helper/item/ChangeValuesHelpler.h"
#include "helper/item/ItemUtil.h"
#include "helper/item/MakableWishItemSignalHandler.h"
#include "helper/item/RecipeUtil.h"
#include "helper/player/SocialUtil.h"
#include "helper/wish/PresentItemHelper.h"
#include "model/guest/PartyEventInfoLocator.h"
#include "model/itemInfo/ItemInfoHatena.h"
#include "model/itemInfo/equipment/ItemInfoClothes.h"
#include "model/player/FlagId.h"
#include "model/reward/CertInfo.h"
#include "scenes/select/MakeItemScene.h"
#include "support/Screen.h"
#include "support/World.h"
#include "zel/sound/SeAssets.h"

namespace {

struct ItemRulesTest : ScreenTest {
  ItemRulesTest() {
    startServices();
    // The recipes form a chain: 16001 makes the hat 1001 from three 15003 and two 15004, and 16002
    // makes one of those 15004 from two 15003 and one 15005. Changing a count here shifts the
    // expected sums in several tests.
    World::items(R"({
      '0': {'type':'ItemInfoFood'}, '1': {'type':'ItemInfoFood', 'name':'パン', 'explain':'ふわ'},
      '1001': {'type':'ItemInfoClothes', 'name':'ぼうし', 'unlockShopLevel':1},
      '4001': {'type':'ItemInfoWall'}, '8001': {'type':'ItemInfoSmallObj', 'overfloor':true},
      '8002': {'type':'ItemInfoOverFloor'}, '9001': {'type':'ItemInfoGift', 'giftItemId':1},
      '15001': {'type':'ItemInfoMaterial', 'icon':'coin_chara_neko'},
      '15002': {'type':'ItemInfoMaterial', 'rare':1},
      '15003': {'type':'ItemInfoMaterial', 'name':'いと'}, '15004': {'type':'ItemInfoMaterial'},
      '15005': {'type':'ItemInfoMaterial', 'materialType':1},
      '15006': {'type':'ItemInfoMaterial', 'materialType':1},
      '16001': {'type':'ItemInfoRecipe', 'name':'ぼうし', 'unlockLevel':1, 'makeItemId':1001,
                'needItems':[[15003,3],[15004,2]], 'availableTimes':2},
      '16002': {'type':'ItemInfoRecipe', 'unlockLevel':1, 'makeItemId':15004,
                'needItems':[[15003,2],[15005,1]], 'startDate':0, 'endDate':4000000000000},
      '20005': {'type':'ItemInfoFushigi', 'name':'バッジ'},
      '30003': {'type':'ItemInfoInternal'}, '30004': {'type':'ItemInfoInternal'},
      '50001': {'type':'ItemInfoCase', 'name':'ガラス'}
    })");
  }

  // The entry is dereferenced unchecked, so the id has to be in the table above.
  static const ItemInfo& info(int id) { return *Master::getItemInfoById(id); }
  using Counts = std::map<int, int>;
  // 16000 is no recipe in the table and stands for an idle atelier. Wishes are stored as two lists
  // that belong together by position, so both get one entry in each round.
  static Ref<UserData> someone(const Counts& items, const Counts& wishes = {}, int making = 16000) {
    auto user = make<UserData>();
    user->atelierLevel = 1;
    for (const auto& [id, num] : items) user->getOrCreateItem(id)->num = num;
    for (const auto& [id, num] : wishes) {
      user->wishItemIds.push_back(id);
      user->wishItemNum.push_back(num);
    }
    user->makeItem.recipeId = making;
    return user;
  }
  // Puts a new player in the viewer's place, so that nothing from the case before remains, and
  // hands him back for further changes. A reference to the former viewer no longer affects what
  // the helpers see.
  static Ref<UserData> be(const Counts& items, const Counts& wishes = {}, int making = 16000) {
    UserData::setViewer(someone(items, wishes, making));
    return UserData::viewer();
  }
  template <class T>
  static QString ids(const std::vector<Ref<T>>& list) {
    QStringList said;
    for (const Ref<T>& one : list) {
      // Items are written with their number, such as 1001×2, and anything else by its id alone.
      // The order of the list is kept, so the comparisons check sorting too.
      if constexpr (std::is_base_of_v<Item, T>) {
        said << QString("%1×%2").arg(one->itemInfoId).arg(one->num);
      } else {
        said << QString::number(one->id);
      }
    }
    return said.join(" ");
  }

  // Although declared last, it is ready before the constructor's body fills the item table, as
  // members are built before that body runs.
  World world;
};

TEST_F(ItemRulesTest, WhatItemsAreCalled) {
  auto firstFriend = make<UserData>();
  firstFriend->id = UserData::ID_TEKIPOMUL;
  using U = ItemInfoUtil;
  // Of such an entry only the id is set, so its type has to be told from the id: 3287 falls among
  // the floors, while 8001 stays unknown.
  auto unknown = [](int id) {
    auto entry = make<ItemInfoHatena>();
    entry->id = id;
    return entry;
  };
  // A recipe is called after what it makes: 16001 leads to clothes, hence きせかえ. Its class, checked
  // further down, remains that of a recipe.
  const std::pair<QString, const char*> cases[] = {
      {U::getJapaneseTypeName(info(16001)), "きせかえ"},
      {U::getJapaneseTypeName(info(9001)), "プレゼント専用"},
      {U::getJapaneseTypeName(info(8001)), "こもの(ゆかはり)"},
      {U::getJapaneseTypeName(info(8002)), "その他"},
      {U::getJapaneseTypeName(*unknown(3287)), "ゆか"},
      {U::getJapaneseTypeName(*unknown(8001)), "????"},
      {U::getMoneyOrPointName(info(30003)), "友情ポイント"},
      {U::getMoneyOrPointName(info(30004)), "その他"},
      {U::getExplain(info(30003)), "200Ptでつかれを50軽減できるポイント"},
      {U::getExplain(info(50001)), "そざいを部屋に置く際に、ガラスのケースが使用可能になります。"},
      {U::getExplain(info(1)), "ふわ"},
      {U::getIconClassName(*unknown(1)), "icon_hatena"},
      {U::getPackagedIconName(*U::clothesOf(*firstFriend)), "icon_clothes_chara_teki"}};
  for (const auto& [said, meant] : cases) EXPECT_EQ(said, meant);
  EXPECT_EQ(U::getClass(info(16001)), &classOf<ItemInfoRecipe>());
  EXPECT_EQ(U::getClass(info(30003)), nullptr);

  // The hint about parties needs both a current event and level 15; at 14 the explanation leaves
  // it out.
  PartyEventInfoLocator::setTargetEventInfo(make<PartyEventInfo>());
  for (int level : {14, 15}) {
    UserData::viewer()->level = level;
    EXPECT_EQ(U::getExplain(info(30003)).contains("パーティー"), level == 15);
  }
}

TEST_F(ItemRulesTest, MaterialsOfTheSeasonComeFirstAndCoinsLast) {
  be({{15002, 1}, {15003, 2}});
  // 15005 and 15006 share a materialType, but only 15005 is needed by a recipe, the dated 16002,
  // and it leads. The ordinary ones follow by id, then the rare 15002, and the coin is last.
  EXPECT_EQ(ids(ItemInfoUtil::createSortedMaterialInfos()), "15005 15003 15004 15006 15002 15001");
  // Each piece gets an entry of its own, so two of 15003 appear twice with the number 1.
  EXPECT_EQ(ids(ItemInfoUtil::getMaterialCheckableItems()), "15003×1 15003×1 15002×1");
  // What isn't rare, isn't a material or isn't in the table at all is dropped quietly.
  EXPECT_EQ(ItemInfoUtil::extractRareMaterialItemIds({1, 15002, 15003, 77}), std::vector{15002});
}

TEST_F(ItemRulesTest, WhatThePlayerHasAndUses) {
  auto player = be({{1, 2}, {1001, 1}});
  player->equipments.clothesId = 1001;
  player->decoLayout.smallObjPlacements = {{8001}, {8001}, {15003}};
  // Worn clothes and placed small objects count as used, 8001 twice. The material 15003 is placed
  // too, but gives 0.
  for (auto [id, uses] : Counts{{1001, 1}, {8001, 2}, {15003, 0}, {8002, 0}, {4001, 0}}) {
    EXPECT_EQ(ItemInfoUtil::getTotalUseNum(info(id)), uses) << id;
  }
  // Item 0 can't run out, which is expressed by the largest int. Adding to this number would
  // overflow.
  EXPECT_EQ(ItemInfoUtil::getHaveItemNum(info(0)), INT_MAX);
  auto all = Master::itemInfoManager()->findItemInfoByType<ItemInfo>();
  // The 2 is the least number that counts: the bread with two stays, the single hat falls out.
  EXPECT_EQ(ids(ItemUtil::getHaveItemsAsArray(all, 2)), "1×2");
  player->getOrCreateItem(15003)->num = 9;
  // He holds no 15004, yet the three that may be placed from the museum make it appear with that
  // number. The nine 15003 in his hands do not appear.
  player->getOrCreateMuseumDonation(info(15004))->decoPlaceNum = 3;
  EXPECT_EQ(ids(ItemUtil::getHaveItemsAndPlacableDecosAsArray(all, 2)), "1×2 15004×3");
}

TEST_F(ItemRulesTest, WhatAnActionHasBrought) {
  // Each triple holds the number before, the number after and the difference, as in [3,1,-2].
  auto change = [](const QString& text) { return Json::read<Ref<ChangeValues>>(json(text)); };
  auto first = [&](const QString& text) {
    auto item = ChangeValuesHelpler::getItem(*change(text));
    return item ? ids(std::vector{item}) : "";
  };
  // An item goes before money, even when it was lost rather than gained.
  EXPECT_EQ(first("{'items':{'1':[3,1,-2]}, 'tolmi':[0,5,5]}"), "1×-2");
  // Of two gains in money the kmoney wins and is told as item 30001. A loss of tolmi, as in the
  // next call, yields no item.
  EXPECT_EQ(first("{'tolmi':[0,100,100], 'kmoney':[0,50,50]}"), "30001×50");
  EXPECT_EQ(first("{'tolmi':[9,1,-8], 'memoriesPoint':[0,5,5]}"), "");
  // The unknown 77 and the recipe are left out. A difference of 0 is shown as free instead of
  // (+0).
  EXPECT_EQ(ChangeValuesHelpler::createItemChangeValuesText(
                *change("{'items':{'1':[1,3,2], '77':[0,1,1], '16001':[0,1,1], '20005':[1,1,0]}}")),
            "パン 3個(+2)　バッジ 1個(無料)　");
}

TEST_F(ItemRulesTest, WhatCanBeMadeAndWhatNearly) {
  struct Case {
    Counts items, wishes;
    int making;
    const char *makable, *nearly;
  };
  // Read a row as what he holds, what he wishes for and what is being made. In the second, 16001
  // lacks one 15004 and 16002 lacks the 15005, so both are nearly possible. Few missing pieces are
  // not required: in the last row but one, 16001 lacks two 15003 and two 15004 and still counts.
  const Case cases[] = {
      {{}, {}, 16000, "", ""},
      {{{15003, 5}, {15004, 1}}, {}, 16000, "", "16001 16002"},
      {{{15003, 3}, {15004, 2}, {15005, 1}}, {}, 16000, "16001 16002", ""},
      // What he has or is making is wanted only when wished for; materials always are.
      {{{15003, 3}, {15004, 2}, {15005, 1}, {1001, 1}}, {}, 16002, "16002", ""},
      {{{15003, 3}, {15004, 2}}, {}, 16001, "", "16002"},
      {{{15003, 3}, {15004, 2}}, {{1001, 1}}, 16001, "16001", "16002"},
      {{{15003, 1}, {1001, 1}}, {}, 16002, "", "16002"},
      {{{15003, 1}, {1001, 1}}, {{1001, 1}}, 16000, "", "16001 16002"},
      {{{15003, 1}}, {{1001, 1}}, 16001, "", "16002"}};
  for (const Case& one : cases) {
    // Puts the number of the row into any failure below, as the ids alone wouldn't tell which case
    // it was.
    SCOPED_TRACE(&one - cases);
    be(one.items, one.wishes, one.making);
    EXPECT_EQ(ids(RecipeUtil::findMakableAndNoHaveRecipes()), one.makable);
    EXPECT_EQ(ids(RecipeUtil::findLittleMoreAndNoHaveRecipes()), one.nearly);
  }

  // 16001 may be made twice, and two are used up, so it disappears from the search. The extraction
  // below doesn't look at that limit and returns it again.
  be({{15003, 1}})->makeItem.recipeCounter[16001] = 2;
  EXPECT_EQ(ids(RecipeUtil::findLittleMoreAndNoHaveRecipes()), "16002");
  EXPECT_EQ(ids(RecipeUtil::extractLittleMoreAndNoHaveRecipes(RecipeUtil::findAllRecipes())),
            "16001 16002");
}

TEST_F(ItemRulesTest, TheAtelierTellsWhatThereIsToMake) {
  SeAssets::initialize();
  auto player = be({{15003, 3}, {15004, 2}}, {}, 16001);
  AtelierSignalHandler::handle(player->makeItem);
  see("ぼうしの製造が完了しました");

  // Handling only notes the recipe; the toast comes with showToast, which uses the note up. The
  // second showToast therefore has nothing to say.
  MakableWishItemSignalHandler::handle({player->makeItem.recipeInfo()});
  MakableWishItemSignalHandler::showToast();
  see("ぼうしが製造できます");
  seeNo("ぼうしが製造できます");
  MakableWishItemSignalHandler::showToast();
  // Gives a wrong second toast time to appear before its absence is checked.
  pass(0.5s);
  EXPECT_FALSE(shows("ぼうしが製造できます"));

  // 15002 occurs in no recipe, so a message comes instead of the scene. 15003 occurs in both and
  // opens the list.
  RecipeUtil::transitMakeItemSceneByMaterial(Master::getItemInfoById(15002));
  see("現在はこの素材を材料に含むアイテムはありません。");
  tap("OK");
  RecipeUtil::transitMakeItemSceneByMaterial(Master::getItemInfoById(15003));
  std::vector<Ref<Item>> listed;
  for (const Value& entry : reach<MakeItemScene>()->datas())
    listed.push_back(entry.toObject<Item>());
  EXPECT_EQ(ids(listed), "16001×1 16002×1");
  see("材料にいとを含むもの");
}

TEST_F(ItemRulesTest, WishesBringTheNeedsOfTheirRecipes) {
  using W = WishlistUtil;
  auto user = someone({{15003, 5}, {15004, 9}, {15005, 1}}, {{77, 1}, {1001, 2}, {15004, 1}});
  EXPECT_EQ(ids(W::getSellItems(*user)), "1001×2");
  EXPECT_EQ(ids(W::getMaterialItems(user, false)), "15004×1");
  // Two hats need six 15003 and four 15004. The wished 15004 makes that five, and its own recipe
  // adds two 15003, giving eight, and one 15005. The four 15004 needed for the hats are not broken
  // down any further.
  EXPECT_EQ(ids(W::getMaterialItems(user, true)), "15004×5 15003×8 15005×1");
  // What he holds is taken off: 8 - 5 leaves three 15003, and 15005 drops out at zero. 15004,
  // itself wished for, stays at five in spite of the nine he has.
  EXPECT_EQ(ids(W::getMaterialItemsWithoutHasItem(user, true)), "15004×5 15003×3");

  // What the atelier is making counts once, whether it is wished or needed.
  EXPECT_EQ(ids(W::getMaterialItems(someone({}, {{15004, 1}}, 16002), true)), "15004×0");
  // The hat needs two 15004 and one is on its way, which leaves one. In the line above the only
  // wished piece is covered, so the needs of its recipe vanish as well.
  EXPECT_EQ(ids(W::getMaterialItems(someone({}, {{1001, 1}}, 16002), true)), "15003×3 15004×1");
}

TEST_F(ItemRulesTest, PresentsAreWhatOneWantsAndTheOtherCanSpare) {
  struct Case {
    Counts mine, myWishes, his, hisWishes;
    const char* suggested;
  };
  // One piece of clothing is kept for oneself, so a second is needed before it is suggested. Of
  // 8001 two stand in the room, and a third is free unless he wishes for it himself. Materials may
  // go down to the last, but not below his own need: with a hat wished for, three 15003 are all
  // needed, and the fourth can go. The rare 15002 is not offered even with nine in hand.
  const Case cases[] = {{{{1001, 1}}, {}, {}, {{1001, 1}}, ""},
                        {{{1001, 2}}, {}, {}, {{1001, 1}}, "1001×1"},
                        {{{8001, 3}}, {}, {}, {{8001, 1}}, "8001×1"},
                        {{{8001, 2}}, {}, {}, {{8001, 1}}, ""},
                        {{{8001, 3}}, {{8001, 1}}, {}, {{8001, 1}}, ""},
                        {{{15003, 1}}, {}, {{15003, 10}}, {{15003, 1}}, "15003×1"},
                        {{{15003, 1}}, {}, {{15003, 3}}, {{1001, 1}}, ""},
                        {{{15003, 3}}, {{1001, 1}}, {}, {{15003, 1}}, ""},
                        {{{15003, 4}}, {{1001, 1}}, {}, {{15003, 1}}, "15003×1"},
                        {{{15002, 9}}, {}, {}, {{15002, 1}}, ""}};
  for (const Case& one : cases) {
    be(one.mine, one.myWishes)->decoLayout.smallObjPlacements = {{8001}, {8001}};
    auto target = someone(one.his, one.hisWishes);
    // Without this flag the other player counts as having no atelier, and the list stays empty, as
    // the check after the loop shows.
    target->flags.set(FlagId::DECO_TUTORIAL_DONE_EXPLAIN_END);
    EXPECT_EQ(ids(PresentItemHelper::getWishItems(target)), one.suggested) << &one - cases;
  }
  be({{15003, 1}});
  EXPECT_EQ(ids(PresentItemHelper::getWishItems(someone({}, {{15003, 1}}))), "")
      << "he has no atelier yet";

  be({{1, 5}, {1001, 2}, {4001, 2}});
  auto target = someone({});
  EXPECT_EQ(ids(PresentItemHelper::getNoHaveItems(target)), "4001×2 1001×2");
  // A date of receipt is enough to count as having had it; no number is set here.
  target->getOrCreateItem(4001)->getDate = World::now;
  EXPECT_EQ(ids(PresentItemHelper::getNoHaveItems(target)), "1001×2");
  EXPECT_FALSE(PresentItemHelper::isEnablePresent(info(1)));

  EXPECT_TRUE(SocialUtil::enableSendPresent(*target));
  // The limit lies at fourteen days since the last access: an hour less is accepted, exactly
  // fourteen days are not.
  target->accessed = GameClock::now().addMSecs(-14 * Day + Hour);
  EXPECT_TRUE(SocialUtil::enableSendPresent(*target));
  target->accessed = GameClock::now().addMSecs(-14 * Day);
  EXPECT_FALSE(SocialUtil::enableSendPresent(*target));
}

TEST_F(ItemRulesTest, ARecipeIsListedWhileItHelpsTowardACertificate) {
  World::table<CertInfoManager>(
      "{'certInfoList': ["
      "{'id':1,'startDate':0,'endDate':4000000000000,"
      "'achieveCondition':{'type':'ConditionMakeItems','makeItems':{'1001':5}}},"
      "{'id':2,'startDate':0,'endDate':4000000000000,"
      "'achieveCondition':{'type':'ConditionCollectItemKind','needItems':[15004,1]}}]}");
  auto listed = [] { return ids(RecipeUtil::findNotAchivedCertAndNoHaveRecipe()); };
  Ref<UserData> player = be({{1001, 1}});
  // He already has the hat, but certificate 1 asks for five made, so its recipe stays listed at
  // four and goes at five.
  player->getItem(1001)->makeNum = 4;
  EXPECT_EQ(listed(), "16001 16002");
  player->getItem(1001)->makeNum = 5;
  EXPECT_EQ(listed(), "16002");
  // A new player with a 15004 has that kind for certificate 2, which removes 16002, but he has
  // made no hats yet, so 16001 is back.
  be({{15004, 1}});
  EXPECT_EQ(listed(), "16001");
  // Once certificate 1 is achieved, its goal no longer keeps the recipe in the list.
  UserData::viewer()->certs.set(1);
  EXPECT_EQ(listed(), "");
}

}  // namespace
