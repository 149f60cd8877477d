#include "helper/system/NetworkUtil.h"
#include "model/player/ClientStatus.h"
#include "service/CacheService.h"
#include "support/Screen.h"
#include "support/StandIn.h"
#include "support/World.h"
#include "util/UiLoader.h"

namespace {

struct UiLoaderTest : ScreenTest {
  // The server is a member, so it exists before this body starts the services.
  UiLoaderTest() { startServices(); }

  // Tells three ends apart: a picture, a null answer and a failure. It runs until one of them is
  // heard, so a load that never ends can't pass.
  QString outcome(const UiLoader::Picture& load) {
    load.then(
        ear.get(), [this](const Ref<Loader>& picture) { heard << (picture ? "picture" : "null"); },
        [this] { heard << "failed"; });
    until([this] { return !heard.isEmpty(); });
    return taken();
  }
  static Ref<Cache> cache() { return $cache().getOrCreateCache("ui"); }

  StandIn server;
};

TEST_F(UiLoaderTest, KeepsOnlyWhatIsAPicture) {
  const QString path = "/ui/event_clear/spring.svg";
  auto load = [this](bool noCache = false) {
    return outcome(UiLoader::loadEventClearImage("spring", noCache));
  };
  server.fail(404);
  EXPECT_EQ(load(), "null");
  server.talkNonsense();
  EXPECT_EQ(load(), "null");
  server.behave();
  EXPECT_EQ(load(/*noCache=*/true), "picture");
  EXPECT_FALSE(cache()->get(path));

  // The unreadable entry is replaced by a fresh download, and the second load comes from the
  // cache. With the noCache load above that makes the two requests counted below.
  cache()->put(path, "<html>");
  EXPECT_EQ(load(), "picture");
  EXPECT_EQ(load(), "picture");
  EXPECT_EQ(server.seen("/cdn" + path), 2);
  EXPECT_EQ(outcome(UiLoader::loadPartyName("../../icon/icon_case")), "null");
}

TEST_F(UiLoaderTest, TheTownsMapNeverWaitsForTheNetwork) {
  auto season = make<UIInfo>();
  EXPECT_EQ(outcome(UiLoader::loadShopBg(season)), "null");
  season->shopBg = "app:/nothing.svg";
  EXPECT_EQ(outcome(UiLoader::loadShopBg(season)), "failed");

  season->mapBg = "winter";
  cache()->put("/ui/map/winter.svg", "<html>");
  // The first try fails on the unreadable entry and drops it, so the second finds nothing and
  // gives null. Neither asks the server.
  EXPECT_EQ(outcome(UiLoader::loadMapFromCache(season)), "failed");
  EXPECT_EQ(outcome(UiLoader::loadMapFromCache(season)), "null");
  EXPECT_EQ(server.seen("/cdn/ui/map/winter.svg"), 0);
  EXPECT_EQ(outcome(UiLoader::loadMapAndPutCache(season)), "picture");
  EXPECT_EQ(outcome(UiLoader::loadMapFromCache(season)), "picture");
}

TEST_F(UiLoaderTest, TheHomeBannerIsTriedAgainAfterAFailureAndGivesWayInTheEnd) {
  World world;
  UserData::viewer()->flags.set(7, true);
  const QString due =
      "'needFlag':7, 'notNeededFlag':255, 'showLimit':3, 'startDate':0, 'endDate':" +
      World::in(Day);
  // Banner 1 needs level 99 and is passed over. Banners 2 and 3 share the picture b, so only the
  // id tells which was chosen.
  World::table<NoticeInfoManager>("{'myRoomBannerList':[{'id':1, 'swf':'a', 'needLv':99, " + due +
                                  "}, {'id':2, 'swf':'b', " + due + "}, {'id':3, 'swf':'b', " +
                                  due + "}]}");
  UiLoader::sigCompleteLoadMyRoomBanner.add(ear.get(), [this] { heard << "banner"; });
  auto preload = [this] {
    UiLoader::preloadMyRoomBanner();
    EXPECT_TRUE(UiLoader::isLoadingMyRoomBanner());
    until([] { return !UiLoader::isLoadingMyRoomBanner(); });
    return taken();
  };
  server.fail(500);
  EXPECT_EQ(preload(), "");
  server.behave();
  EXPECT_EQ(preload(), "banner");
  EXPECT_EQ(UiLoader::currentMyRoomBanner()->id, 2);
  EXPECT_TRUE(UiLoader::myRoomBanner()->isComplete());
  // The failed attempt wasn't counted as a showing.
  EXPECT_EQ(ClientStatus::instance().getMyRoomBannerCount(2), 1);
  // Two of these bring banner 2 from 1 to its showLimit of 3, and the third has to move on to
  // banner 3.
  for (int i = 0; i < 3; ++i) preload();
  EXPECT_EQ(UiLoader::currentMyRoomBanner()->id, 3) << "the second has been shown three times";
}

struct NetworkUtilTest : UiLoaderTest {};

TEST_F(NetworkUtilTest, TheProbeNeverFails) {
  auto probe = [this] {
    std::optional<int> took;
    NetworkUtil::checkNetworkSpeed(5).then(ear.get(), [&](int ms) { took = ms; });
    until([&] { return took.has_value(); }, 5.5s);
    return *took;
  };
  server.slow(1);
  EXPECT_NEAR(probe(), 1000, 100);
  // Longer than the limit of 5 given to the probe, which then answers -1 as a value and not as a
  // failure.
  server.slow(6);
  EXPECT_EQ(probe(), -1);
  server.behave();
  server.talkNonsense();
  EXPECT_EQ(probe(), -1);
}

}  // namespace
