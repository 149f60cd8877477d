/*
 * Checks the shop's decisions: whether an offer is shown, which material pack is recommended, what
 * kind a product is, when a pack pops up, how draw chances are stated and which music names become
 * paths. Records are read from short JSON texts, while the items, the viewer and the clock come
 * from World. Times are written relative to World's now in milliseconds, which lets the tests sit
 * exactly on a boundary. The popup test also writes to the shared ClientStatus.
 */
#include <gtest/gtest.h>

#include "model/ContentPath.h"
#include "model/player/ClientStatus.h"
#include "model/shop/Products.h"
#include "model/shop/VipShop.h"
#include "platform/driver/Driver.h"
#include "support/World.h"

namespace {

// World is a base class so that tests can use items(), player(), in() and now directly.
struct ShopRecords : testing::Test, World {
  Driver driver;

  template <class T>
  static Ref<T> read(const QString& text) {
    return Json::read<Ref<T>>(json(text));
  }
};

// A flag of -1 asks for nothing. The period includes its start and excludes its end: an offer
// starting now is shown, one ending now is gone.
TEST_F(ShopRecords, AnOfferIsLinedUpByFlagAndPeriod) {
  UserData::viewer()->flags.set(5);
  for (auto [fields, isLinedUp] : {std::pair<QString, bool>("'flag': 5", true),
                                   {"'flag': 6", false},
                                   {"'flag': -1", true},
                                   {"'startDate': " + in(0), true},
                                   {"'startDate': " + in(1), false},
                                   {"'endDate': " + in(0), false}}) {
    EXPECT_EQ(read<VipShopItem>("{" + fields + "}")->linedUp(), isLinedUp) << fields;
  }
}

TEST_F(ShopRecords, PacksAreRecommendedByWhatTheSeasonsRecipesLack) {
  // The period runs from a day ago to a day ahead, so each recipe is in season. The text ends in a
  // comma because more entries follow it.
  auto recipe = [](int id, int product, const QString& needs) {
    return QString(
               "'%1': {'type': 'ItemInfoRecipe', 'unlockLevel': 1, 'makeItemId': %2,"
               "'needItems': %3, 'startDate': %4, 'endDate': %5},")
        .arg(QString::number(id), QString::number(product), needs, in(-Day), in(Day));
  };
  // Nothing calls for material 13: recipe 16002 makes item 22, which the player already has, and
  // 16003 makes a material of type 1.
  items("{" + recipe(16001, 21, "[[11, 3], [12, 1]]") + recipe(16002, 22, "[[13, 9]]") +
        recipe(16003, 14, "[[13, 9]]") + recipe(16004, 15, "[[11, 2]]") +
        "'11': {'type': 'ItemInfoMaterial'}, '12': {'type': 'ItemInfoMaterial'},"
        "'13': {'type': 'ItemInfoMaterial'}, '14': {'type': 'ItemInfoMaterial', 'materialType': 1},"
        "'15': {'type': 'ItemInfoMaterial'},"
        "'21': {'type': 'ItemInfoObj'}, '22': {'type': 'ItemInfoObj'}}");
  player("{'atelierLevel': 1, 'items': {'11': [11, 1], '15': [15, 1], '22': [22, 1]}}");
  // Of five packs two get a score. The fourth also holds item 21, which is no material, and the
  // fifth may be bought once while the player already has its item 22.
  auto shop = read<VipShop>(
      "{'items': [{'items': [[11, 5]], 'priority': 10}, {'items': [[12, 1]], 'priority': -1000},"
      "{'items': [[13, 5]]}, {'items': [[11, 5], [21, 1]]},"
      "{'items': [[11, 5]], 'itemInfoId': 22, 'buyableNum': 1}]}");

  std::vector<qint64> weights;
  for (const auto& pack : shop->scoredSozaiPackItems()) weights.push_back(pack.priority());
  // 3010 is 3000 for the need of material 11 plus the pack's own priority 10. The 0 fits 1000 for
  // material 12 less a priority of 1000.
  EXPECT_EQ(weights, (std::vector<qint64>{3010, 0}));
  EXPECT_EQ(shop->recommendedSozaiPackItem(), shop->items[0]);
  shop->items.erase(shop->items.begin());
  // A score of 0 isn't enough to be recommended.
  EXPECT_FALSE(shop->recommendedSozaiPackItem());
}

TEST_F(ShopRecords, AProductIsKmoneyOrAPack) {
  // Item 30005 has to come first, with at most 30004 beside it: swapping the two or adding a third
  // item makes the product a pack. The ad-free days are the number of 30004, wherever it stands.
  for (auto [contents, isKmoney, days] : {std::tuple("[30005, 100]", true, 0),
                                          {"[30005, 100], [30004, 30]", true, 30},
                                          {"[30004, 30], [30005, 100]", false, 30},
                                          {"[30005, 100], [30004, 30], [1, 1]", false, 30},
                                          {"", false, 0}}) {
    auto product = read<PurchaseShopItem>(QString("{'items': [%1]}").arg(contents));
    EXPECT_EQ(product->isKmoney(), isKmoney) << contents;
    EXPECT_EQ(product->offAdDay(), days) << contents;
  }
  // A sale of exactly 60 days still counts as limited, and one of 61 doesn't.
  for (int days : {60, 61}) {
    auto sale = QString("{'startDate': %1, 'endDate': %2}").arg(in(0), in(days * Day));
    EXPECT_EQ(read<PurchaseShopItem>(sale)->isLimited(), days == 60);
  }
}

TEST_F(ShopRecords, APackPopsUpOnlyNowAndThen) {
  auto pack = read<PurchaseShopItem>("{'index': 4, 'popupInterval': 24, 'popupImpressions': 2}");
  // This comes before the loop, which writes the last popup date and the count into the shared
  // ClientStatus.
  EXPECT_TRUE(pack->isAvaiablePopup());
  // Both conditions must hold: 24 hours since the last popup, and fewer than 2 showings. After 23
  // hours it is too early, and after 99 hours the showings are used up.
  for (auto [hoursAgo, shown, isDue] : {std::tuple(23, 0, false), {24, 1, true}, {99, 2, false}}) {
    ClientStatus::instance().lastShowPopupDate = now.addMSecs(-hoursAgo * Hour);
    ClientStatus::instance().popupCounts[4] = shown;
    EXPECT_EQ(pack->isAvaiablePopup(), isDue) << hoursAgo;
  }
}

TEST_F(ShopRecords, TheDustBoxRaisesTheOtherChances) {
  // Entries whose third number is 2 are left out of the total: 10 and 30 of 40 give 25 and 75.
  // Percents are rounded to one decimal, so 1 of 16 gives 6.3 and a sum may miss 100. If nothing
  // remains in the total, the chance is 0.
  for (auto [set, percents] :
       {std::pair<QString, std::vector<double>>("[1, 10, 0], [2, 30, 1], [3, 60, 2]", {25, 75, 0}),
        {"[1, 1, 0], [2, 15, 0]", {6.3, 93.8}},
        {"[1, 1, 2]", {0}}}) {
    EXPECT_EQ(read<BottaItems>("{'items': [" + set + "]}")->getPercents(), percents) << set;
  }
}

TEST(MusicPath, StaysInItsFolder) {
  // A bare name gets the folder and the ending, while a full app:/ path is kept as it is. Anything
  // refused becomes an empty path.
  for (auto [name, path] : {std::pair("nami", "/item/bgm/nami.mp3"),
                            {"app:/sound/bgm/a.mp3", "app:/sound/bgm/a.mp3"},
                            {"../a", ""},
                            {"a?b", ""},
                            {"app:/../a", ""},
                            {"app://etc/a", ""},
                            {"", ""}}) {
    EXPECT_EQ(musicPath(name), path) << name;
  }
}

}  // namespace
