/*
 * Tests the item grid from its sort orders up to the cells on the screen. The fixture sets up four
 * decorations, a food and two recipes whose levels, dates and parameters differ, so that the
 * resulting order shows which value a sort has used. sorted() turns a list of ids into items,
 * sorts them and returns the ids as one string. Later tests cover the score behind the recommended
 * order, the kinds of data a cell accepts and the message for refused wishes.
 */
#include <random>

#include "model/guest/PartyEventInfo.h"
#include "model/itemInfo/ItemInfoHatena.h"
#include "model/shop/Shop.h"
#include "model/shop/VipShop.h"
#include "scenes/select/SelectItemBaseScene.h"
#include "scenes/select/wishlist/BatchAddWishlistHelper.h"
#include "support/Screen.h"
#include "support/World.h"

namespace {

struct ItemGridTest : ScreenTest {
  ItemGridTest() {
    startServices();
    World::items(R"({
      '0': {'type':'ItemInfoFood', 'name':'実'},
      '1': {'type':'ItemInfoWall', 'name':'a', 'unlockShopLevel':3, 'needLv':1, 'releaseDate':2000000, 'paramMap':{'0':5}},
      '2': {'type':'ItemInfoWall', 'name':'b', 'unlockShopLevel':1, 'needLv':9, 'releaseDate':1000000},
      '3': {'type':'ItemInfoWall', 'name':'c', 'unlockShopLevel':2, 'needLv':5, 'paramMap':{'0':8}},
      '4': {'type':'ItemInfoWall', 'name':'d'},
      '16001': {'type':'ItemInfoRecipe', 'makeItemId':1, 'needMin':5, 'unlockLevel':2, 'needItems':[[3,4]]},
      '16002': {'type':'ItemInfoRecipe', 'makeItemId':2, 'needMin':9, 'unlockLevel':1, 'needItems':[[3,2]]}
    })",
                 "'version':1, 'paramNames':['クール']");
    // Two of item 3 are all that recipe 16002 needs, but half of the four that 16001 needs.
    World::player("{'items':{}}")->getOrCreateItem(3)->num = 2;
  }

  static QString sorted(const Ref<Sort>& sort, const std::vector<int>& ids,
                        bool byReleaseDate = false) {
    ValueList items;
    // The number held follows from the id: 1 and 4 get one, 2 gets two and 3 gets none. The tie
    // between 1 and 4 shows whether equal items keep their order.
    for (int id : ids) items.emplace_back(Item::create(id, id % 3));
    // A failed sort puts "failed" in front of the ids. Otherwise the first entry is empty and
    // trimmed() removes the space it leaves.
    QStringList order{sort->doSort(items, byReleaseDate) ? "" : "failed"};
    for (const Value& item : items) order << QString::number(item.toObject<Item>()->itemInfoId);
    return order.join(" ").trimmed();
  }

  World world;
};

TEST_F(ItemGridTest, SortsOrderAndFailAsAWhole) {
  // Recipes are sorted by the item they make where the value is the item's own: 16002 makes item
  // 2, released at 1000000, and so precedes 16001, whose item 1 came at 2000000. Sorting ids by
  // release date puts item 3, which has no date, last. One element without the needed value, such
  // as an item among recipes or the unknown 99, makes doSort() return false and leave the list as
  // it was.
  const std::pair<QString, QString> cases[] = {
      {sorted(Sort::RANK_DESCENT, {2, 3, 1}), "1 3 2"},
      {sorted(Sort::LEVEL_ASCENT, {2, 3, 1}), "1 3 2"},
      {sorted(Sort::HAS_NUM_DESCENT, {4, 3, 1, 2}), "2 4 1 3"},
      {sorted(Sort::ITM_ID_DESCENT, {2, 3, 1}), "3 2 1"},
      {sorted(Sort::ITM_ID_DESCENT, {2, 3, 1}, true), "1 2 3"},
      {sorted(Sort::V2018_COOL, {2, 1, 3}), "3 1 2"},
      {sorted(Sort::RELASE_DATE_ASCENT, {16001, 16002}), "16002 16001"},
      {sorted(Sort::INFO_LEVEL_DESCENT, {16001, 16002}), "16002 16001"},
      {sorted(Sort::ATELIER_LEVEL_ASCENT, {16001, 16002}), "16002 16001"},
      {sorted(Sort::NEED_MIN_DESCENT, {16001, 16002}), "16002 16001"},
      {sorted(Sort::COLLECT_SCORE_ASCENT, {16001, 16002}), "16002 16001"},
      {sorted(Sort::NEED_MIN_DESCENT, {16001, 16002, 1}), "failed 16001 16002 1"},
      {sorted(Sort::RANK_ASCENT, {1, 99, 2}), "failed 1 99 2"}};
  for (const auto& [order, meant] : cases) EXPECT_EQ(order, meant);
}

TEST_F(ItemGridTest, ALongListIsSortedStablyWhateverItsNumbers) {
  // The fixed seed gives the same list at each run.
  std::mt19937 random(1);
  ValueList items;
  for (int i = 0; i < 300; ++i) {
    // A third of the numbers span the whole range of int, where comparing by subtraction would
    // overflow. The others lie between -2 and 2, so that there are many ties.
    int num = i % 3 == 0 ? int(random()) : int(random() % 5) - 2;
    items.emplace_back(Item::create(int(random() % 70'000) - 9, num));
  }
  auto numOf = [](const Value& item) { return item.toObject<Item>()->num; };
  ValueList meant = items;
  std::ranges::stable_sort(meant, std::greater(), numOf);
  EXPECT_TRUE(Sort::HAS_NUM_DESCENT->doSort(items) && items == meant);
  // Goes on from the list already sorted downwards, so ties must keep the order that the first
  // sort left.
  std::ranges::stable_sort(meant, std::less(), numOf);
  EXPECT_TRUE(Sort::HAS_NUM_ASCENT->doSort(items) && items == meant);
}

TEST_F(ItemGridTest, AnEventsSortsAreKnownOnceTheyAreMade) {
  auto event = Json::read<Ref<PartyEventInfo>>(json("{'id':77, 'param':'クール'}"));
  EXPECT_FALSE(Sort::get("PARTY_ITEM_ASCENT_クール"));
  Ref<Sort> ascent = Sort::getPartyEventItemSceneSorts(event).back();
  EXPECT_EQ(Sort::get("PARTY_ITEM_ASCENT_クール"), ascent);
  // Item 2 has no クール and comes last, although the order is ascending: 5, 8, then none.
  EXPECT_EQ(sorted(ascent, {2, 3, 1}), "1 3 2");
  EXPECT_EQ(Sort::getEventItemSorts(event).front()->displayText, "クールが高い");
}

TEST_F(ItemGridTest, WhatIsNewAndNearlyCollectedIsRecommended) {
  // Collected, value, owned, a decoration, recommended.
  const std::pair<SortFunctions::Prospect, int> cases[] = {
      {{100, 7, false, false, true}, 20'000'007},
      {{100, 7, true, true, false}, 7'000'007},
      {{95, 7, true, false, false}, 7},
      {{89.9, 7, false, true, false}, 8'000'007},
      {{75, 7, true, true, false}, 75},
      {{60, 7, false, false, false}, 4'000'007},
      {{59.5, 7, false, false, true}, 12'000'066},
      {{59.5, 7, false, false, false}, 2'000'059}};
  for (const auto& [item, score] : cases) EXPECT_EQ(SortFunctions::recommendScore(item), score);
}

TEST_F(ItemGridTest, TheRecommendedOrderHoldsWhatHeCannotMakeNowToo) {
  struct Case {
    const char* event;
    int atelierLevel;
    const char* order;
  };
  // Recipe 16001 for item 1 needs atelier level 2. At level 1 item 1 therefore falls behind item 2
  // but stays in the list. No item has a value for 和風, while for クール the values 8, 5 and none give
  // the order.
  const Case cases[] = {{"{'id':78, 'param':'和風'}", 1, "3 2 1"},
                        {"{'id':78, 'param':'和風'}", 2, "3 1 2"},
                        {"{'id':79, 'param':'クール'}", 1, "3 1 2"}};  // by what they do for it
  for (const Case& each : cases) {
    auto event = Json::read<Ref<PartyEventInfo>>(json(each.event));
    // The scores are kept in a static member, and the first two cases share event 78. Without
    // clearing, scores worked out for level 1 could still be there at level 2.
    SortFunctions::partyItemReccomendScore.clear();
    UserData::viewer()->atelierLevel = each.atelierLevel;
    EXPECT_EQ(sorted(Sort::getPartyEventItemSceneSorts(event).front(), {2, 1, 3}), each.order);
  }
}

TEST_F(ItemGridTest, EveryKindOfElementShowsItsItem) {
  struct Grid : SelectItemBaseScene {
    explicit Grid(ValueList datas) : SelectItemBaseScene(std::move(datas), /*firstPage=*/4) {}
  };
  auto pack = make<VipShopItem>();
  pack->items = {Item::create(3, 1)};
  // The plain 0 is an item's id, not an empty cell. A pack shows the item in it and a recipe the
  // item it makes, while nullptr, an empty ShopItem and the unknown 99 show nothing. Item 1 with
  // none held appears as a question mark.
  auto grid = push<Grid>(ValueList{0, make<ShopItem>(), pack, Master::getItemInfoById(16002),
                                   nullptr, Item::create(99, 1), Item::create(1, 0)});
  auto shown = [&] {
    QString names;
    for (const auto& cell : grid->buttons()) {
      Ref<ItemInfo> info = cell->itemInfo();
      // Hidden cells are passed over, so the string covers just the cells in use.
      if (cell->visible()) names += !info ? "-" : info.as<ItemInfoHatena>() ? "?" : info->name;
    }
    return names;
  };
  reach<Grid>();
  EXPECT_EQ(shown(), "実-cb--?");
  grid->refreshButtons();
  EXPECT_EQ(shown(), "実-cb--?");
  tap("cell6");
  // The cell shows a question mark, yet selecting it gives the real item 1.
  EXPECT_EQ(grid->selectedInfo()->name + QString::number(grid->selectedIndex()), "a6");
  // setDatas() accepts the text; the exception comes when the buttons are filled from it.
  grid->setDatas({"text"});
  EXPECT_THROW(grid->refreshButtons(), std::invalid_argument);
}

TEST_F(ItemGridTest, RefusedWishesAreNamedUpToThree) {
  const QString owned = "すでに持っているアイテムです";
  // Id 1 is asked for twice but named once. Of the four owned items three are named and など stands
  // for the rest, while item 0, refused for another reason, gets a sentence of its own.
  EXPECT_EQ(
      BatchAddWishlistHelper::warningMessage(
          {{0, "だめ"}, {1, owned}, {2, owned}, {3, owned}, {4, owned}}, {0, 1, 1, 2, 3, 4}),
      "ほしいものリストに追加できませんでした。\n『a』『b』『c』などは既にもっているアイテムなので追加できませんでした。"
      "『実』は、ほしいものリストに追加できないアイテムです。");
}

}  // namespace
