#include "model/itemInfo/equipment/ItemInfoTable.h"
#include "model/player/ClientStatus.h"
#include "service/CacheService.h"
#include "service/LoaderService.h"
#include "support/LinkTest.h"
#include "support/World.h"

namespace {

struct LoaderServiceTest : LinkTest {
  LoaderServiceTest() { start(); }

  void start() {
    Services::init(setting);
    quorbi = Quorbi::current();
  }
  /// How a load ends: "picture", or the error's kind.
  QString outcome(const Ref<Loader>& loader) {
    QString end;
    loader->sigComplete.add(quorbi.get(), [&] { end += "picture"; });
    loader->sigError.add(quorbi.get(), [&](const Error& error) {
      end += error.kind == Error::Kind::Data ? "data" : "http";
    });
    driver.until([&] { return !end.isEmpty(); });
    // Runs on a little after the first signal. A loader that told of its end twice would give
    // picturepicture or picturedata, and the comparison would fail.
    driver.run(0.1);
    return end;
  }
  QString loadIcon(bool noCache = false) {
    return outcome($loader().createIconLoader("apple", noCache));
  }
  int asked() { return standIn.seen("/cdn/icon/apple.svg"); }

  World world;
};

TEST_F(LoaderServiceTest, WhatCameOnceStaysOnTheDevice) {
  EXPECT_EQ(loadIcon(true), "picture");
  EXPECT_EQ(loadIcon(), "picture");
  // What was fetched with noCache didn't serve the plain load after it, so both asked: 2. The new
  // services find the picture on the device and the count stays, until noCache passes over the
  // kept one and makes it 3.
  EXPECT_EQ(asked(), 2);
  start();
  EXPECT_EQ(loadIcon(), "picture");
  EXPECT_EQ(asked(), 2);
  EXPECT_EQ(loadIcon(true), "picture");
  EXPECT_EQ(asked(), 3);

  // The screen that asked has gone before it came.
  auto loader = $loader().createCharaLoader("usagi");
  loader->dispose();
  loader = nullptr;
  driver.settle();
  EXPECT_TRUE($cache().getOrCreateCache("clothes")->get("/item/chara/usagi.svg"));

  standIn.slow(5);
  loader = $loader().createIconLoader("banana", true);
  start();
  EXPECT_EQ(outcome(loader), "picture") << "though the services are new";
}

TEST_F(LoaderServiceTest, OnlyPicturesAreKept) {
  standIn.trouble({{"body", "<html><body>Please sign in</body></html>"}}, "/icon/");
  EXPECT_EQ(loadIcon(), "data");
  standIn.fail(404, "/icon/");
  EXPECT_EQ(loadIcon(), "http");
  standIn.behave();
  EXPECT_EQ(loadIcon(), "picture");

  $cache().getOrCreateCache("icon")->put("/icon/apple.svg", "\x89PNG broken");
  EXPECT_EQ(loadIcon(), "picture") << "fetched anew, without a word to the screen";
  EXPECT_EQ(asked(), 2);
  EXPECT_EQ(loadIcon(), "picture");
  EXPECT_EQ(asked(), 2);
}

TEST_F(LoaderServiceTest, NamesFromOutsideStayInTheirFolder) {
  for (const char* name : {"", "../../secret", "a/b", "..", "x?y"}) {
    EXPECT_EQ(outcome($loader().createIconLoader(name)), "data") << name;
  }
  for (const char* path : {"@elsewhere/a.svg", "http://elsewhere/a.svg", "/../a.svg", "file:/a"}) {
    EXPECT_EQ(outcome($loader().createLoaderByUrl(path)), "data") << path;
  }
  EXPECT_EQ(outcome($loader().createStampLoader(77)), "data");
}

TEST_F(LoaderServiceTest, FurnitureOfThePackageNeedsNoServer) {
  standIn.stop();
  auto table = Json::read<Ref<ItemInfoTable>>(
      json("{'type':'ItemInfoTable','swfName':'app:/item/table/christmas_tree'}"));
  QString furnished;
  LoaderService::setFurnisher([&](const Ref<ItemInfoEquipment>& equipment, const Ref<Loader>&) {
    furnished = equipment->swfPath();
  });
  EXPECT_EQ(outcome($loader().createLoader(table)), "picture");
  EXPECT_EQ(furnished, "app:/item/table/christmas_tree");
}

TEST_F(LoaderServiceTest, EmptyingLeavesAFewKinds) {
  for (const char* kind : {"icon", "bgm", "stamp", "10th_room", "overfloor"}) {
    // The content is the kind's own name, so the check at the end also shows that the kinds with
    // the same path don't get mixed up.
    $cache().getOrCreateCache(kind)->put("/a", kind);
  }
  driver.settle();
  $cache().deleteCaches();
  driver.settle();
  EXPECT_EQ(ClientStatus::instance().lastCacheDeleteVersion, setting.versionNumber);
  start();
  for (const char* kind : {"icon", "bgm", "stamp"}) {
    EXPECT_FALSE($cache().getOrCreateCache(kind)->get("/a")) << kind;
  }
  for (const char* kind : {"10th_room", "overfloor"}) {
    EXPECT_EQ($cache().getOrCreateCache(kind)->get("/a"), QByteArray(kind));
  }
}

}  // namespace
