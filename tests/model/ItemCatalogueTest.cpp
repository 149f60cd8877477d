/*
 * Checks the catalogue of items from its JSON text to the searches on it. sample() writes a small
 * catalogue with sound and broken entries, and the fixture parses it, makes it the current one and
 * sets a viewer whose atelier level and belongings the recipes look at. The tests ask the current
 * catalogue through all() and get(), so a record changed in one line stays changed for the rest of
 * that test. The last two tests follow a change of the catalogue and its reading on another
 * thread.
 */
#include <gtest/gtest.h>

#include "async/Futures.h"
#include "model/ItemInfoManager.h"
#include "model/itemInfo/ItemInfoCase.h"
#include "model/itemInfo/ItemInfoMaterial.h"
#include "model/itemInfo/ItemInfoWishRecipe.h"
#include "model/itemInfo/ItemSeriesHolder.h"
#include "model/itemInfo/equipment/ItemInfoCd.h"
#include "model/itemInfo/equipment/ItemInfoClothes.h"
#include "model/itemInfo/equipment/ItemInfoSmallObj.h"
#include "model/player/UserData.h"
#include "platform/driver/Driver.h"
#include "platform/files/ObjectStore.h"

namespace {

// The trailing Z in the texts makes them UTC, so the result doesn't depend on the zone of the
// machine.
qint64 ms(const char* date) {
  return QDateTime::fromString(date, Qt::ISODate).toMSecsSinceEpoch();
}

/// May 2019 in a small world: 7 is the only item that nobody gave a class.
QByteArray sample() {
  // Several entries are odd on purpose: 8 is a number and not an object, 6 has a path that climbs
  // out of its folder, 1 points to a parameter and a tag beyond the lists, and some lists are null
  // or a plain number.
  QString text = R"({"version":3,"unknown":{"a":[1]},"paramNames":["あかるさ","やすらぎ"],
    "searchTags":["ひかり","ひかりもの","海"],"colors":[{"id":4,"name":"みどり","rgb":65280}],
    "shopLvlUpNeedNum":[0,5],"valuableMaterialIds":[99],"limitedSales":[null],
    "itemInfoMap":{
    "1":{"type":"ItemInfoClothes","id":1,"name":"海のぼうし","series":"海","needLv":4,
      "swfName":"app:/item/chara/kurage","tagIndexes":[1,9],"unlockShopLevel":1,":st":[2],":sc":4,
      "releaseDate":%MAY,"paramMap":{"0":5,"7":1},"needItems":3},
    "2":{"id":2,"type":"ItemInfoSmallObj","name":"ランプ","explain":"CDのよこに置く、海のランプ。",
      "swfName":"app:/lamp",":st":[0],"releaseDate":%DECEMBER,"series":"海","overfloor":true},
    "3":{"id":3,"type":"ItemInfoCd","name":"なみの歌","mp3":"nami","releaseDate":null},
    "4":{"id":4,"type":"ItemInfoMaterial","name":"かいがら","icon":"shell_strong_blur","materialType":2,
      "bonus":[{"id":2,"num":20,"bonus":[16003,1]},{"id":1,"num":5,"bonus":[16003,1]},
               {"id":3,"num":7,"bonus":[30015,1]}]},
    "5":{"id":5,"type":"ItemInfoMaterial","name":"コイン","icon":"coin_chara_neko","bonus":null},
    "6":{"id":6,"type":"ItemInfoClothes","name":"絵","swfName":"../../etc/passwd"},
    "7":{"id":7,"type":"ItemInfoDeco","name":"なぞ",":st":[1],":sc":4,"swfName":"x"},
    "8":17,
    "16001":{"id":16001,"type":"ItemInfoRecipe","name":"海のぼうし","unlockLevel":3,"makeItemId":1,
      "needItems":[[4,3],[5,2]],"startDate":%MAY,"endDate":%JUNE,"availableTimes":2},
    "16002":{"id":16002,"type":"ItemInfoRecipe","name":"ランプ","unlockLevel":3,"makeItemId":2,
      "needItems":null},
    "16003":{"id":16003,"type":"ItemInfoRecipe","name":"歌","unlockLevel":3,"makeItemId":3,
      "startDate":%MAY,"needItems":[[5,1]]},
    "16004":{"id":16004,"type":"ItemInfoWishRecipe","name":"星","unlockLevel":3,"endDate":%JUNE}}})";
  // The placeholders stand where JSON expects a number, so the text can't be parsed until they are
  // replaced.
  text.replace("%MAY", QString::number(ms("2019-05-01T00:00:00Z")));
  text.replace("%JUNE", QString::number(ms("2019-06-01T00:00:00Z")));
  text.replace("%DECEMBER", QString::number(ms("2018-12-01T00:00:00Z")));
  return text.toUtf8();
}

// Keeps the order of the finds, since the tests compare the order as well.
std::vector<int> ids(const ItemInfoManager::Infos& infos) {
  std::vector<int> found;
  for (const auto& info : infos) found.push_back(info->id);
  return found;
}
using Ids = std::vector<int>;

class ItemCatalogue : public testing::Test {
 protected:
  void SetUp() override {
    // parse() gives an empty result for a text it can't read. Dereferencing it here relies on
    // sample() being readable.
    ItemInfoManager::setCurrent(*ItemInfoManager::parse(sample()));
    owner->atelierLevel = 3;
    // Recipes work out their score and their used-up times from the viewer, so a test changes
    // owner to change those answers.
    UserData::setViewer(owner);
  }
  template <class T = ItemInfo>
  Ref<T> get(int id) {
    return all()->getItemInfo<T>(id);
  }
  Ref<ItemInfoManager> all() { return ItemInfoManager::current(); }

  Ref<UserData> owner = make<UserData>();
};

TEST_F(ItemCatalogue, GivesEachEntryItsClass) {
  // Twelve entries are written and 8 is dropped; a single bad entry doesn't spoil the catalogue.
  EXPECT_EQ(all()->itemInfoMap.size(), 11u);
  EXPECT_FALSE(get(8));
  auto hat = get<ItemInfoClothes>(1);
  // The keys are places in paramNames: 0 is the first name, and 7 points past the end and is left
  // out. The same goes for the tag 9 in the next check.
  EXPECT_EQ(hat->getParams(), (std::map<QString, int>{{"あかるさ", 5}}));
  EXPECT_EQ(hat->getTags(), (std::vector<QString>{"やすらぎ"}));
  EXPECT_EQ(hat->searchTags(), (std::vector<QString>{"海"}));
  EXPECT_EQ(hat->swfPath(), "app:/item/chara/kurage");
  // The clothes above keep their app:/ path as it is, while a small object's name gets folder and
  // ending put around it.
  EXPECT_EQ(get<ItemInfoSmallObj>(2)->swfPath(), "/item/smallobj/app:/lamp.svg");
  // A path that climbs out of the folder is turned into no path.
  EXPECT_EQ(get<ItemInfoClothes>(6)->swfPath(), "");
  EXPECT_EQ(get(1)->itemRank(), "1");
  EXPECT_EQ(get(2)->itemRank(), "-");
  // A type without a class of its own becomes a plain ItemInfo and still keeps its search tag and
  // colour.
  EXPECT_EQ(get(7)->classInfo(), classOf<ItemInfo>());
  EXPECT_EQ(get(7)->searchColor, 4);
  EXPECT_EQ(get(7)->searchTagIndexes, Ids{1});

  auto shell = get<ItemInfoMaterial>(4);
  EXPECT_TRUE(shell->needStrongBlur());
  // Sorted by num, 5, 7 and 20, the ids are 1, 3 and 2, so 3 is in the middle.
  EXPECT_EQ(shell->sortedBonus()[1]->id, 3);
  // The order is that of the record, where 2 comes first, and not the order of the ids asked for.
  EXPECT_EQ(shell->getBonusByIds({1, 2})[0]->id, 2);
  // The text says 99, but the list is worked out from the entries on reading.
  EXPECT_EQ(all()->valuableMaterialIds, Ids{4});
  // Two of the shell's bonuses give recipe 16003, and it is listed for each of them. 30015 is no
  // recipe and is left out.
  EXPECT_EQ(all()->recipeIdsByMuseumDonation, (Ids{16003, 16003}));
  EXPECT_FALSE(ItemInfoManager::parse("null"));
  EXPECT_FALSE(ItemInfoManager::parse(sample().chopped(1)));
}

TEST_F(ItemCatalogue, ComesBackFromTheDeviceAsItWas) {
  // The aliases have to be there before storing and reading, so that each entry comes back in its
  // own class, as the last check shows for the wish recipe.
  ItemInfo::registerAliases();
  auto again = ObjectStore::fromBytes<Ref<ItemInfoManager>>(ObjectStore::toBytes(all()));
  ASSERT_TRUE(again);
  EXPECT_EQ(Json::write(*again), Json::write(all()));
  EXPECT_EQ((*again)->getItemInfo(16004)->classInfo(), classOf<ItemInfoWishRecipe>());
}

TEST_F(ItemCatalogue, KnowsWhatRecipesTake) {
  auto limited = get<ItemInfoRecipe>(16001);
  // The start belongs to the season and the end doesn't.
  EXPECT_TRUE(limited->isDuring(limited->startDate));
  EXPECT_FALSE(limited->isDuring(limited->endDate));
  EXPECT_TRUE(limited->isLimited());
  // A month is a limited season, a whole year isn't. This changes the shared record, so the longer
  // season holds for the rest of the test.
  limited->endDate = limited->startDate.addDays(365);
  EXPECT_FALSE(limited->isLimited());
  // No dates at all means no season to wait for. An end without a start, as for 16004, doesn't
  // count as running in May.
  EXPECT_TRUE(get<ItemInfoRecipe>(16002)->isDuring(limited->startDate));
  EXPECT_FALSE(get<ItemInfoRecipe>(16004)->isDuring(limited->startDate));
  // The recipe names no such level; the 4 comes from the hat it makes.
  EXPECT_EQ(limited->needLevel(), 4);
  EXPECT_EQ(get<ItemInfoRecipe>(16003)->makeItemReleaseDate().date(), QDate(1970, 2, 1));

  // The recipe needs three of 4 and two of 5. Of the five shells three count, and the single coin
  // counts as one: 4 of 5 pieces are 80 percent. A recipe that needs nothing is at 100.
  owner->items = {{4, Item::create(4, 5)}, {5, Item::create(5, 1)}};
  EXPECT_EQ(limited->collectScore(), 80);
  EXPECT_EQ(get<ItemInfoRecipe>(16002)->collectScore(), 100);
  EXPECT_FALSE(limited->isOverAvailableTimes());
  // It may be made twice, so one time leaves another, and the second uses it up. 16002 sets no
  // number and isn't used up.
  owner->makeItem.recipeCounter[limited->id] = 1;
  EXPECT_FALSE(limited->isOverAvailableTimes());
  owner->makeItem.recipeCounter[limited->id] = 2;
  EXPECT_TRUE(limited->isOverAvailableTimes());
  EXPECT_FALSE(get<ItemInfoRecipe>(16002)->isOverAvailableTimes());
}

TEST_F(ItemCatalogue, FindsByWords) {
  ItemInfoManager::Classes everything{&classOf<ItemInfo>()};
  // Words and the finds in their expected order, best match first. Each word must match, so the
  // unknown ない empties the whole result. Commas, middle dots, the wide space and the typed ¥t part
  // words, and the empty words between them are ignored.
  struct Case {
    const char* words;
    Ids found;
  } cases[] = {
      {"ＣＤ", {3}},          // the kind alone
      {"CD", {3, 2}},         // the kind before an explanation
      {"海", {1, 2, 16001}},  // the series before a longer name
      {"海のぼうし", {1, 16001}},
      {"海、ぼうし", {1, 16001}},
      {"ひかり", {2, 7}},    // the very tag before a longer one
      {"海 　ランプ", {2}},  // an empty word between
      {"海・ランプ,ない", {}},
      {"素材¥tコイン", {5}},
      {"らんぷ", {}},  // letters are taken as they are
  };
  for (const Case& each : cases) {
    EXPECT_EQ(ids(all()->findItemInfoByKeyword(each.words, everything)), each.found) << each.words;
  }
  // Only the given classes are searched, and an empty set finds nothing rather than everything.
  EXPECT_EQ(ids(all()->findItemInfoByKeyword("海", {&classOf<ItemInfoClothes>()})), Ids{1});
  EXPECT_EQ(ids(all()->findItemInfoByKeyword("海", {})), Ids{});
}

TEST_F(ItemCatalogue, FindsByAllElse) {
  Driver driver;
  auto recipes = [&](bool limited, bool withoutCoins) {
    return ids(all()->findItemInfoRecipeByUnlockLevel(3, limited, withoutCoins));
  };
  // 16001 has a season and appears when limited ones are asked for. 16003 costs a coin and goes
  // when coins are ruled out.
  EXPECT_EQ(recipes(false, false), (Ids{16002, 16003}));
  EXPECT_EQ(recipes(true, false), (Ids{16001, 16002, 16003}));
  EXPECT_EQ(recipes(false, true), Ids{16002});

  const ClassInfo& clothes = classOf<ItemInfoClothes>();
  // Tag and colour must both fit: the hat has the same colour 4 but another tag.
  EXPECT_EQ(ids(all()->searchItemInfo("ひかりもの", &all()->colors[0])), Ids{7});
  // A tag that doesn't exist narrows nothing here, so both clothes are found.
  EXPECT_EQ(ids(all()->searchItemInfo2("そんなのない", -1, &clothes)), (Ids{1, 6}));
  EXPECT_EQ(ids(all()->findItemInfoBySeries("海", {&clothes})), Ids{1});
  EXPECT_EQ(ids(all()->findItemInfoByParam("あかるさ")), Ids{1});
  // The hat opens at shop level 1 and is missing. Items that name no level count as level 0, and
  // recipes aren't listed.
  EXPECT_EQ(ids(all()->findItemInfoByShopLevel(0)), (Ids{2, 3, 4, 5, 6, 7}));
  // A predicate that throws ends the search with an empty list, and the exception doesn't reach
  // the caller.
  EXPECT_EQ(ids(all()->findItemInfo([](const ItemInfo& info) -> bool {
              if (info.id == 5) throw std::runtime_error("no");
              return true;
            })),
            Ids{});
  // A recipe isn't found by its name alone. It takes the third argument or the recipe class to
  // bring recipes into the search.
  EXPECT_EQ(all()->findItemInfoByName("歌"), nullptr);
  EXPECT_EQ(all()->findItemInfoByName("歌", nullptr, true)->id, 16003);
  EXPECT_EQ(all()->findItemInfoByName("歌", &classOf<ItemInfoRecipe>())->id, 16003);
}

TEST_F(ItemCatalogue, ListsTheSeries) {
  ItemSeriesHolder& series = ItemSeriesHolder::instance();
  EXPECT_FALSE(series.isReady());
  series.setUp();
  ASSERT_EQ(series.data().size(), 1u);
  // The series takes the earliest date of its items: the lamp is from December 2018, the hat from
  // May 2019.
  EXPECT_EQ(series.data()[0]->releaseDate, get(2)->releaseDate);
  // The hat and the lamp are of two classes.
  EXPECT_EQ(series.data()[0]->hasTypes.size(), 2u);
  EXPECT_TRUE(series.isReady());
  ItemInfoManager::setCurrent(make<ItemInfoManager>());
  EXPECT_FALSE(series.isReady()) << "the new catalogue has new series";
}

TEST_F(ItemCatalogue, IsReadOnAnotherThread) {
  Driver driver;
  // The callbacks write to these two by reference, so they must outlive the waiting below.
  Ref<ItemInfoManager> made;
  Error error;
  auto read = [&](const QByteArray& reply) {
    // The reply is copied into the task, because the reference may be gone by the time the other
    // thread reads it.
    Futures::background([reply] { return ItemInfoManager::parse(reply); })
        .then(
            all().get(), [&](const Ref<ItemInfoManager>& catalogue) { made = catalogue; },
            [&](const Error& why) { error = why; });
  };
  read(sample());
  // Nothing arrives on its own: the callback runs when the driver is turned in until().
  EXPECT_FALSE(made);
  ASSERT_TRUE(driver.until([&] { return made != nullptr; }));
  EXPECT_EQ(made->getItemInfo(1)->name, get(1)->name);
  // A text that can't be parsed reaches the second callback as an error of kind Data.
  read("{");
  ASSERT_TRUE(driver.until([&] { return error.kind == Error::Kind::Data; }));
}

}  // namespace
