/*
 * Builds a made-up catalogue of 20,000 items as JSON and times what the game does with it: parsing
 * it, reading it back from its stored bytes, searching it and looking for recipes to make. entry()
 * gives one record, reply() joins them into a text that is built once and shared, and catalogue()
 * parses that text anew on each call. Two measures read in the background while the event loop
 * turns, and give the longest single turn instead of the whole time.
 */
#include <malloc.h>

#include <QCoreApplication>
#include <QElapsedTimer>
#include <QJsonArray>
#include <QJsonDocument>
#include <QJsonObject>

#include "Measures.h"
#include "async/Futures.h"
#include "helper/item/RecipeUtil.h"
#include "model/ItemInfoManager.h"
#include "model/itemInfo/equipment/ItemInfoClothes.h"
#include "model/player/UserData.h"
#include "platform/driver/Driver.h"
#include "platform/files/ObjectStore.h"

namespace {

constexpr int Entries = 20'000;

// The kind follows i % 5: 0 is clothes, 1 a recipe, 2 a material, 3 and 4 small objects. So recipe
// 11 makes the clothes 10 from three of material 12 and two of material 17. All values come from i
// alone, which keeps the data the same in each run.
QJsonObject entry(int i) {
  static const char* const colours[] = {"あかい", "あおい", "きいろい", "しろい", "ももいろの"};
  static const char* const things[] = {"ぼうし", "いす",       "ランプ",
                                       "ケーキ", "おちゃわん", "リボン"};
  // Colour and thing repeat together after 30 entries; the number keeps the names apart. Entry 7
  // is きいろいいす7.
  QString name = QString(colours[i % 5]) + things[i % 6] + QString::number(i);
  QJsonObject made{{"id", i},
                   {"name", name},
                   {"explain", name + "。おへやに置くと、ぽむるがうれしそうにそばへ来て、" +
                                   "しばらくのあいだ離れません。"},
                   {"series", QString("ほしぞらの%1").arg(i % 300)},
                   {"unlockShopLevel", i % 40},
                   {"priceTolmi", i * 37 % 9000},
                   {"priceKmoney", 0},
                   {"rare", i % 3},
                   {"appearRate", 100},
                   {"releaseDate", 1.5e12 + i * 1e7},
                   {"paramMap", QJsonObject{{QString::number(i % 20), i % 9}, {"21", 3}}},
                   {":st", QJsonArray{i % 50, i % 49, i % 7}},
                   {":sc", i % 12}};
  auto add = [&](const QJsonObject& more) {
    for (auto at = more.begin(); at != more.end(); ++at) made[at.key()] = at.value();
  };
  switch (i % 5) {
    case 0:
      add({{"type", "ItemInfoClothes"},
           {"needLv", i % 50},
           {"swfName", QString("hat_%1").arg(i)},
           {"tagIndexes", QJsonArray{1, 2}},
           {"relationItems", QJsonArray{i + 1, i + 2}}});
      break;
    case 1:
      add({{"type", "ItemInfoRecipe"},
           {"makeItemId", i - 1},
           {"needMin", 90},
           {"addExp", 5},
           {"unlockLevel", i % 60},
           {"startDate", QJsonValue()},
           {"needItems", QJsonArray{QJsonArray{i + 1, 3}, QJsonArray{i + 6, 2}}}});
      break;
    case 2:
      add({{"type", "ItemInfoMaterial"},
           {"icon", QString("stone_%1").arg(i)},
           {"limitNum", 99},
           {"bonus",
            QJsonArray{QJsonObject{{"id", 1}, {"num", 10}, {"bonus", QJsonArray{30015, 1}}}}}});
      break;
    default:
      add({{"type", "ItemInfoSmallObj"},
           {"swfName", QString("chair_%1").arg(i)},
           {"needLv", 3},
           {"offsetX", -20},
           {"offsetY", 4},
           {"width", 60},
           {"height", 55}});
  }
  return made;
}

const QByteArray& reply() {
  static const QByteArray text = [] {
    QJsonObject entries;
    for (int i = 1; i <= Entries; ++i) entries[QString::number(i)] = entry(i);
    QJsonArray tags;
    for (int i = 0; i < 50; ++i) tags.append(QString("かざり%1").arg(i));
    QJsonObject table{{"version", 7}, {"searchTags", tags}, {"itemInfoMap", entries}};
    return QJsonDocument(table).toJson(QJsonDocument::Compact);
  }();
  return text;
}

Ref<ItemInfoManager> catalogue() {
  return *ItemInfoManager::parse(reply());
}

AddMeasure size("catalogue.size", [] { return reply().size() / 1e6; }, "MB");
AddMeasure fromReply("catalogue.reply",
                     [] { return medianMs([] { ItemInfoManager::parse(reply()); }); });
AddMeasure fromCache("catalogue.cache", [] {
  ItemInfo::registerAliases();
  // The bytes are made once, outside the timed call, so that only reading them counts.
  const QByteArray bytes = ObjectStore::toBytes(catalogue());
  return medianMs([&] { ObjectStore::fromBytes<Ref<ItemInfoManager>>(bytes); });
});
AddMeasure memory(
    "catalogue.memory",
    [] {
      // Builds the shared text first; otherwise its memory would be counted as the catalogue's.
      reply();
      // Large blocks are mapped on their own and appear only in hblkhd, so both figures are
      // needed.
      auto used = [] { return static_cast<double>(mallinfo2().uordblks + mallinfo2().hblkhd); };
      double before = used();
      // Has to stay alive until the second reading, or its memory would be free again by then.
      auto held = catalogue();
      return (used() - before) / 1e6;
    },
    "MB");
/// The longest time that a frame would have had to wait while the catalogue was being read.
template <class Read>
double longestWait(Read read) {
  auto owner = make<Object>();
  Ref<ItemInfoManager> made;
  Futures::background(read).then(owner.get(),
                                 [&](const Ref<ItemInfoManager>& catalogue) { made = catalogue; });
  qint64 longest = 0;
  // Turns without waiting for events, so a long turn means work on this thread. Only a catalogue
  // that isn't null ends the loop.
  while (!made) {
    QElapsedTimer turn;
    turn.start();
    QCoreApplication::processEvents();
    longest = std::max(longest, turn.nsecsElapsed());
  }
  return static_cast<double>(longest) / 1e6;
}
AddMeasure hitch("catalogue.hitch", [] {
  Driver driver;
  reply();
  return longestWait([] { return ItemInfoManager::parse(reply()); });
});
AddMeasure cacheHitch("catalogue.cacheHitch", [] {
  Driver driver;
  ItemInfo::registerAliases();
  File file = Files::caches("itemInfo20");
  ObjectStore::writeObject(file, catalogue());
  return longestWait([=] { return ObjectStore::readObject<Ref<ItemInfoManager>>(file); });
});
AddMeasure search("catalogue.search", [] {
  auto all = catalogue();
  // ほしぞら is in the series of every entry, ランプ only in the names of those with i % 6 == 2.
  return medianMs([&] { all->findItemInfoByKeyword("ほしぞら　ランプ", {&classOf<ItemInfo>()}); });
});
/// For a player who knows all recipes and has some of most materials.
AddMeasure makable("rules.makable", [] {
  Driver driver;
  Master::set(catalogue());
  auto player = make<UserData>();
  // Above every unlockLevel in the catalogue, which ends at 59.
  player->atelierLevel = 60;
  // These are the ids of the materials. Every seventh gets none: 7 has 0, 12 has 5.
  for (int id = 2; id <= Entries; id += 5) player->getOrCreateItem(id)->num = id % 7;
  // Every third piece of clothing is owned already, such as 5, which recipe 6 makes.
  for (int id = 5; id <= Entries; id += 15) player->getOrCreateItem(id)->num = 1;
  for (int i = 1; i <= 40; ++i) player->wishItemIds.push_back(i * 100);
  UserData::setViewer(player);
  return medianMs([] {
    RecipeUtil::findMakableAndNoHaveRecipes();
    RecipeUtil::findLittleMoreAndNoHaveRecipes();
  });
});

}  // namespace
