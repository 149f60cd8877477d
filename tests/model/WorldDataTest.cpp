/*
 * Loads the game's master tables over HTTP from the StandIn server and checks that they parse and
 * agree with each other. The version record comes first, since each table's address contains its
 * version number, and the table must report the same number back. Requests are asynchronous, so
 * the fixture runs the Driver until the bytes arrive. Items and versions are installed as shared
 * state before other records are asked about them.
 */
#include <gtest/gtest.h>

#include <set>

#include "async/Futures.h"
#include "model/ItemInfoManager.h"
#include "model/Master.h"
#include "model/MiniMaster.h"
#include "model/Versions.h"
#include "model/activity/Travel.h"
#include "model/activity/Work.h"
#include "model/campaign/CampaignManager.h"
#include "model/campaign/NoticeInfo.h"
#include "model/itemInfo/ItemInfoMaterial.h"
#include "model/itemInfo/ItemInfoRecipe.h"
#include "model/itemInfo/equipment/ItemInfoCd.h"
#include "model/itemInfo/equipment/ItemInfoDeco.h"
#include "model/itemInfo/equipment/ItemInfoEquipment.h"
#include "model/reward/CertInfo.h"
#include "platform/driver/Driver.h"
#include "platform/time/Clock.h"
#include "support/StandIn.h"

namespace {

/// The versions first, and then a table, as the game does.
class WorldData : public testing::Test {
 protected:
  // An empty place asks for the version record itself.
  QByteArray get(const QString& place) { return fetch("/_rest/tamvelo/master" + place); }
  // Turns an asynchronous load into a plain call. The callback writes into a local variable, so
  // the function may not return before the reply is there. An empty body looks the same as no
  // reply yet, so use this for places that return something.
  QByteArray fetch(const QString& place) {
    QByteArray reply;
    // The callback is tied to this object. It is declared after reply and so goes first, while
    // reply still exists.
    auto owner = make<Object>();
    Futures::loadByteArray(server.url(place)).then(owner.get(), [&](const QByteArray& bytes) {
      reply = bytes;
    });
    driver.until([&] { return !reply.isEmpty(); });
    return reply;
  }

  // Declared before the server, so it is built first and destroyed last.
  Driver driver;
  StandIn server;
};

// Walks through the whole item table and checks the links between records, which parsing alone
// doesn't show.
TEST_F(WorldData, HasAnItemForEveryPurpose) {
  auto versions = Json::parse<std::map<QString, Value>>(get(""));
  ASSERT_TRUE(versions);
  int version = (*versions)["itemInfoVersion"].toInt();
  auto read = ItemInfoManager::parse(get("/itemInfo2/" + QString::number(version)));
  ASSERT_TRUE(read);
  Ref<ItemInfoManager> all = *read;
  // Needed before the loop: makeItemInfo() and similar calls are given no table, so they rely on
  // the current one.
  ItemInfoManager::setCurrent(all);
  EXPECT_EQ(all->version, version);
  EXPECT_GE(all->itemInfoMap.size(), 300u);

  std::set<QString> classes;
  for (const auto& [id, info] : all->itemInfoMap) {
    // Names the item in the message of a failure inside the loop.
    SCOPED_TRACE(qPrintable(info->toString()));
    classes.insert(info->className());
    EXPECT_EQ(info->id, id);
    EXPECT_FALSE(info->name.isEmpty());
    // A tag index without a tag would make the two sizes differ.
    EXPECT_EQ(info->searchTags().size(), info->searchTagIndexes.size());
    auto equipment = info.as<ItemInfoEquipment>();
    // CDs are equipment too, but they are let off having a picture path.
    if (equipment && !info.as<ItemInfoCd>()) EXPECT_FALSE(equipment->swfPath().isEmpty());
    if (auto deco = info.as<ItemInfoDeco>()) EXPECT_FALSE(deco->swfPath().isEmpty());
    if (auto recipe = info.as<ItemInfoRecipe>()) {
      EXPECT_TRUE(ItemInfoRecipe::isRecipe(id));
      EXPECT_TRUE(recipe->makeItemInfo());
      EXPECT_FALSE(recipe->needItems.empty());
      for (const auto& item : recipe->needItems) {
        // The typed lookup fails both for an unknown id and for an item that is no material.
        EXPECT_TRUE(all->getItemInfo<ItemInfoMaterial>(item->itemInfoId));
      }
    }
  }
  // Counts the distinct classes met in the table. A type that is added, or no longer recognised,
  // changes the number.
  EXPECT_EQ(classes.size(), 24u);
  for (const char* words : {"海 ぼうし", "サボテン", "りぼん"}) {
    // The filter names the base class, so items of any kind may match. The first search holds two
    // words parted by a space.
    EXPECT_FALSE(all->findItemInfoByKeyword(words, {&classOf<ItemInfo>()}).empty()) << words;
  }
}

TEST_F(WorldData, FillsTheOtherTables) {
  auto versions = Json::parse<Ref<Versions>>(get(""));
  ASSERT_TRUE(versions);
  EXPECT_GT((*versions)->maxLevel, 0u);
  // Installs the versions before the other tables are read, in the order the game keeps.
  Master::set(*versions);
  // Fetches one table and checks its version. The first argument is a null Ref that just tells the
  // compiler the type T. If parsing fails, the check reports it and an empty T is returned, so the
  // lines after it don't get a null reference.
  auto table = [&]<class T>(Ref<T> read, const QString& name, unsigned version) {
    auto parsed = Json::parse<Ref<T>>(get("/" + name + "/" + QString::number(version) + "?r=1"));
    if (parsed) read = *parsed;
    EXPECT_TRUE(read && static_cast<unsigned>(read->version) == version) << qPrintable(name);
    return read ? read : make<T>();
  };
  const Versions& v = **versions;
  auto mini = table(Ref<MiniMaster>(), "miniMaster", v.miniMasterVersion);
  EXPECT_EQ(mini->kingBonusList.front()->point, 0);
  EXPECT_EQ(mini->getByName("normal")->nameJp, "ふつう");
  // Asks for today's set, so the answer depends on the clock as well as on the table.
  EXPECT_FALSE(mini->getBottaItems(Clock::date())->items.empty());
  auto work = table(Ref<WorkInfoManager>(), "workInfo", v.workInfoVersion);
  EXPECT_TRUE(work->getById(1)->isDuring(Clock::date()));
  auto travel = table(Ref<TravelInfoManager>(), "travelInfo", v.travelInfoVersion);
  EXPECT_EQ(travel->getById(1)->giftRate.front().itemInfoId, 15010);
  auto certs = table(Ref<CertInfoManager>(), "certInfo2", v.certInfoVersion);
  EXPECT_EQ(certs->getById(1)->bonus.front()->num, 100);
  EXPECT_EQ(certs->findWorkCountCertInfo(1).size(), 1u);
  auto notices = table(Ref<NoticeInfoManager>(), "noticeInfo", v.noticeInfoVersion);
  EXPECT_FALSE(notices->stampInfoList.empty());
  EXPECT_FALSE(notices->museumScripts.empty());
  auto campaigns = table(Ref<CampaignManager>(), "campaign", v.campaignVersion);
  EXPECT_EQ(campaigns->loginCampaigns.front()->dailyBonus.size(), 7u);

  // A guest's lines are found by their place in a file of their own.
  auto party = Json::parse<Value>(get("/party/" + QString::number(v.partyVersion)));
  ASSERT_TRUE(party);
  // The party table names the script file, which is fetched from the /cdn folder and not from the
  // master tables.
  QByteArray scripts = fetch("/cdn" + (*party)["scriptInfoFile"].toText());
  // Holds the offset and the length of the third guest's part of that file.
  Value place = (*party)["guestInfoList"][2]["scriptInfoPositions"];
  // The cut is made on raw bytes, before any decoding. In a decoded text, Japanese characters
  // would count as one each and the offsets would no longer fit.
  auto script = Json::parse<Value>(scripts.mid(place[0].toInt(), place[1].toInt()));
  ASSERT_TRUE(script);
  // The script's guestId equals the guest's place in the list, counted from 0.
  EXPECT_EQ((*script)["guestId"].toInt(), 2);
}

}  // namespace
