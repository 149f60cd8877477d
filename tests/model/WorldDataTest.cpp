#include <gtest/gtest.h>

#include <set>

#include "async/Futures.h"
#include "model/ItemInfoManager.h"
#include "model/itemInfo/ItemInfoCd.h"
#include "model/itemInfo/ItemInfoDeco.h"
#include "model/itemInfo/ItemInfoEquipment.h"
#include "model/itemInfo/ItemInfoMaterial.h"
#include "model/itemInfo/ItemInfoRecipe.h"
#include "platform/driver/Driver.h"
#include "support/StandIn.h"

namespace {

/// The versions first, and then a table, as the game does.
class WorldData : public testing::Test {
 protected:
  QByteArray get(const QString& place) {
    QByteArray reply;
    auto owner = make<Object>();
    Futures::loadByteArray(server.url("/_rest/tamvelo/master" + place))
        .then(owner.get(), [&](const QByteArray& bytes) { reply = bytes; });
    driver.until([&] { return !reply.isEmpty(); });
    return reply;
  }

  Driver driver;
  StandIn server;
};

TEST_F(WorldData, HasAnItemForEveryPurpose) {
  auto versions = Json::parse<std::map<QString, Value>>(get(""));
  ASSERT_TRUE(versions);
  int version = (*versions)["itemInfoVersion"].toInt();
  auto read = ItemInfoManager::parse(get("/itemInfo2/" + QString::number(version)));
  ASSERT_TRUE(read);
  Ref<ItemInfoManager> all = *read;
  ItemInfoManager::setCurrent(all);
  EXPECT_EQ(all->version, version);
  EXPECT_GE(all->itemInfoMap.size(), 300u);

  std::set<QString> classes;
  for (const auto& [id, info] : all->itemInfoMap) {
    SCOPED_TRACE(qPrintable(info->toString()));
    classes.insert(info->className());
    EXPECT_EQ(info->id, id);
    EXPECT_FALSE(info->name.isEmpty());
    EXPECT_EQ(info->searchTags().size(), info->searchTagIndexes.size());
    auto equipment = info.as<ItemInfoEquipment>();
    if (equipment && !info.as<ItemInfoCd>()) EXPECT_FALSE(equipment->swfPath().isEmpty());
    if (auto deco = info.as<ItemInfoDeco>()) EXPECT_FALSE(deco->swfPath().isEmpty());
    if (auto recipe = info.as<ItemInfoRecipe>()) {
      EXPECT_TRUE(ItemInfoRecipe::isRecipe(id));
      EXPECT_TRUE(recipe->makeItemInfo());
      EXPECT_FALSE(recipe->needItems.empty());
      for (const auto& item : recipe->needItems) {
        EXPECT_TRUE(all->getItemInfo<ItemInfoMaterial>(item->itemInfoId));
      }
    }
  }
  EXPECT_EQ(classes.size(), 25u);
  EXPECT_FALSE(all->findItemInfoByKeyword("海 ぼうし", {&classOf<ItemInfo>()}).empty());
}

TEST_F(WorldData, GivesEveryTableItsVersion) {
  auto versions = Json::parse<std::map<QString, Value>>(get(""));
  struct Case {
    const char *table, *version;
  } cases[] = {
      {"miniMaster", "miniMasterVersion"}, {"workInfo", "workInfoVersion"},
      {"travelInfo", "travelInfoVersion"}, {"certInfo2", "certInfoVersion"},
      {"noticeInfo", "noticeInfoVersion"}, {"campaign", "campaignVersion"},
      {"party", "partyVersion"},
  };
  for (const Case& each : cases) {
    int version = (*versions)[each.version].toInt();
    QString place = QString("/%1/%2%3").arg(each.table).arg(version).arg("?r=1");
    auto table = Json::parse<std::map<QString, Value>>(get(place));
    ASSERT_TRUE(table) << each.table;
    EXPECT_EQ((*table)["version"].toInt(), version) << each.table;
  }
}

}  // namespace
