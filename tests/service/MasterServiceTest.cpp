#include "model/Master.h"
#include "model/guest/GuestScriptInfo.h"
#include "model/guest/PartyEventInfoLocator.h"
#include "model/guest/PartyManager.h"
#include "platform/files/ObjectStore.h"
#include "service/MasterService.h"
#include "service/PartyService.h"
#include "support/LinkTest.h"
#include "zel/util/RandomUtil.h"

namespace {

// Written over a cached table to give a file whose version matches while the other fields are
// absent.
struct VersionAlone {
  unsigned version = 0;
  FIELDS(version)
};

struct MasterServiceTest : LinkTest {
  MasterServiceTest() { start(); }

  /// A new start of the game, which knows nothing but what the device has.
  void start() {
    Services::init(setting);
    // Taken anew after init, so that the tests use the Quorbi that is current now.
    quorbi = Quorbi::current();
    // Empty instances replace what an earlier sync left in memory, so entries found in them later
    // came from a file or from the server.
    Master::set(make<MiniMaster>());
    Master::set(make<ItemInfoManager>());
    Master::set(make<CertInfoManager>());
    Master::set(make<PartyManager>());
  }
  auto sync(bool noCache = false) { return wait($master().syncMaster(noCache)); }

  /// The tables that were asked for since the last trouble.
  QStringList fetched() {
    // The versions are read when this is called, after the sync, so a table counts as fetched if
    // it was asked for under the version that sync settled on. The names come out in the order of
    // this list, which the expected lists must follow.
    const Versions& now = *Master::versions();
    const std::pair<QString, unsigned> tables[] = {
        {"miniMaster", now.miniMasterVersion}, {"itemInfo2", now.itemInfoVersion},
        {"workInfo", now.workInfoVersion},     {"travelInfo", now.travelInfoVersion},
        {"certInfo2", now.certInfoVersion},    {"noticeInfo", now.noticeInfoVersion},
        {"campaign", now.campaignVersion},     {"party", now.partyVersion}};
    QStringList names;
    for (const auto& [name, version] : tables) {
      QString call = QString("tamvelo/master GET %1/%2").arg(name).arg(version);
      if (standIn.seen(call) > 0) names << name;
    }
    return names;
  }
};

TEST_F(MasterServiceTest, TheSecondStartAsksForTheVersionsAlone) {
  std::vector<double> progress;
  // sync() would wait at once; the future is needed here so that the progress handler is attached
  // before the load runs.
  auto first = $master().syncMaster();
  first.onProgress(quorbi.get(), [&](double ratio) { progress.push_back(ratio); });
  auto tables = wait(first);
  ASSERT_TRUE(tables);
  EXPECT_EQ(tables->size(), 8);
  // The result holds the same objects that are now in force in Master, in the order of the list in
  // fetched().
  EXPECT_EQ(tables->get<Ref<MiniMaster>>(0), Master::miniMaster());
  EXPECT_EQ(tables->get<Ref<PartyManager>>(7), Master::partyManager());
  EXPECT_TRUE(std::is_sorted(progress.begin(), progress.end()));
  EXPECT_EQ(progress.back(), 1);
  EXPECT_EQ(fetched().size(), 8);
  size_t items = Master::itemInfoManager()->itemInfoMap.size();
  EXPECT_GE(items, 300u);

  standIn.behave();
  start();
  ASSERT_TRUE(sync());
  EXPECT_EQ(fetched(), QStringList());
  // The one call left is the request for the versions, whose name starts like those of the tables.
  EXPECT_EQ(standIn.seen("tamvelo/master GET"), 1);
  EXPECT_EQ(Master::itemInfoManager()->itemInfoMap.size(), items);
  EXPECT_FALSE(Master::findAllRecipe().empty());

  // With noCache the good files are passed over and the eight tables are asked for again.
  ASSERT_TRUE(sync(true));
  EXPECT_EQ(fetched().size(), 8);
}

TEST_F(MasterServiceTest, WhatTheDeviceCantUseIsFetchedAgain) {
  ASSERT_TRUE(sync());
  auto cached = [](const char* name) { return Files::caches(name); };
  const QByteArray good = *cached("certInfo4").read();
  QJsonObject versions = Json::write(Master::versions()).toObject();
  // The body is built when the cases are listed, from the version then in force, so announce(-1)
  // gives one less than the real version and not one less than announce(1).
  auto announce = [&](int newer) {
    versions["certInfoVersion"] = static_cast<int>(Master::versions()->certInfoVersion) + newer;
    QString body = QString::fromUtf8(QJsonDocument(versions).toJson());
    // "master GET" also fits the table requests. One time limits the false body to the first of
    // them, the versions, and the table itself then comes as usual.
    return [=, this] { standIn.trouble({{"body", body}, {"times", 1}}, "master GET"); };
  };
  const std::tuple<const char*, std::function<void()>, QStringList> cases[] = {
      {"a newer version", announce(1), {"certInfo2"}},
      {"an older one", announce(-1), {"certInfo2"}},
      {"a file cut short",
       [&] { cached("certInfo4").write(good.left(good.size() / 2)); },
       {"certInfo2"}},
      {"no content", [&] { cached("certInfo4").write(""); }, {"certInfo2"}},
      {"another table", [&] { cached("miniMaster4").write(good); }, {"miniMaster"}},
      {"a file from before the records had all their fields",
       [&] {
         ObjectStore::writeObject(cached("certInfo4"),
                                  VersionAlone{Master::versions()->certInfoVersion});
       },
       {"certInfo2"}},
      {"no guest scripts", [&] { GuestScriptInfo::file().remove(); }, {"party"}},
  };
  for (const auto& [what, spoil, expected] : cases) {
    SCOPED_TRACE(what);
    // Must come before spoil(), or it would take away the trouble that announce() sets up.
    standIn.behave();
    spoil();
    start();
    ASSERT_TRUE(sync());
    EXPECT_EQ(fetched(), expected);
    EXPECT_FALSE(Master::certInfoManager()->certInfoMap.empty());
    // The fetched table has been written back, byte for byte as before, so the next case starts
    // from a good file.
    EXPECT_EQ(*cached("certInfo4").read(), good);
    EXPECT_TRUE(GuestScriptInfo::file().exists());
  }
}

TEST_F(MasterServiceTest, TablesThatCameAreInForceWhenOthersFail) {
  // A failure of the guest scripts counts against the party table, which is why index 7 is missing
  // below beside 0 (miniMaster) and 4 (certInfo2).
  standIn.fail(404, "/script/guest");
  standIn.talkNonsense("certInfo2");
  standIn.trouble({{"body", "<html>Please sign in</html>"}}, "miniMaster");
  auto failed = sync();
  ASSERT_FALSE(failed);
  std::vector<int> missing;
  const ValueList outcomes = failed.error().data.toList();
  for (int i = 0; i < std::ssize(outcomes); ++i) {
    if (outcomes[i].toObject<ParallelResult>()->isError()) missing.push_back(i);
  }
  EXPECT_EQ(missing, (std::vector<int>{0, 4, 7}));
  EXPECT_FALSE(Master::itemInfoManager()->itemInfoMap.empty());

  // There is no start() here: the five tables that came stay in force, and the next sync asks for
  // the three others.
  standIn.behave();
  ASSERT_TRUE(sync());
  EXPECT_EQ(fetched(), (QStringList{"miniMaster", "certInfo2", "party"}));

  standIn.stop();
  EXPECT_FALSE(sync());
  EXPECT_FALSE(Master::certInfoManager()->certInfoMap.empty());
}

TEST_F(MasterServiceTest, NobodyWaitsForWhatTheGuestsMaySay) {
  // Unlike the 404 above, a slow script doesn't fail the sync. The party table is in force without
  // it, and is asked for again at the next start.
  standIn.slow(1000, "/script/guest");
  ASSERT_TRUE(sync());
  EXPECT_FALSE(Master::partyManager()->guestInfoList.empty());

  standIn.behave();
  start();
  ASSERT_TRUE(sync());
  EXPECT_EQ(fetched(), QStringList("party"));
}

TEST_F(MasterServiceTest, GuestsSayWhatFitsThem) {
  auto guest = make<Guest>();
  EXPECT_TRUE(Master::getGuestRoomScript(*guest).isEmpty());
  ASSERT_TRUE(sync());
  EXPECT_TRUE(Master::getGuestRoomScript(*guest).startsWith("/script/guest/room/neko_"));
  EXPECT_TRUE(Master::getGuestSerifReplacement(*guest, "nothing").isEmpty());
  // Lines are drawn at random, so 200 draws are gathered in a set to count the different ones.
  // Were two lines equally likely, missing one of them would have a chance of about 1 in 2^199.
  auto lines = [&] {
    std::set<QString> all;
    for (int i = 0; i < 200; ++i) all.insert(Master::getGuestSerifReplacement(*guest, "aisatsu"));
    return all.size();
  };
  EXPECT_EQ(lines(), 1u);
  guest->level = 5;
  EXPECT_EQ(lines(), 2u);
  guest->id = 999;
  EXPECT_TRUE(Master::getGuestRoomScript(*guest).isEmpty());

  // The guest is at level 5 here and the condition still holds at the end, so a levelLessThan of
  // -1 sets no limit. What decides is guest 2 at level 3, who can't be found until there is party
  // data.
  AbstractGuestItemCandidate other{.levelLessThan = -1, .otherGuestId = 2, .otherGuestLevel = 3};
  EXPECT_FALSE(other.testCondition(*guest));
  $party().setData(make<PartyData>());
  PartyEventInfoLocator::setTargetEventInfo(Master::partyManager()->getEventInfoById(0));
  $party().getGuestById(2)->level = 3;
  EXPECT_TRUE(other.testCondition(*guest));
}

}  // namespace
