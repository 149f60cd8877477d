/*
 * Checks how the app leaves and returns, when it hides the navigation bar, and how it reads links
 * and ad switches. The device's description is set by hand to choose the system. Where the app
 * would act on the system, a callback notes a word in heard, and the tests compare what taken()
 * returns.
 */
#include "helper/ad/AdConfig.h"
#include "helper/system/AppTerminater.h"
#include "helper/system/DisplayUtil.h"
#include "helper/system/QextApplicationUtil.h"
#include "model/ClientConfig.h"
#include "platform/device/SystemBar.h"
#include "support/Screen.h"
#include "util/UrlUtil.h"

namespace {

struct AppLifeTest : ScreenTest {
  AppLifeTest() : ScreenTest("Linux 6.1") {
    AppTerminater::setExit([this] { heard << "exit"; });
    QextApplicationUtil::initialize();
    // The second call is deliberate: the tests must hold after a repeated start too.
    QextApplicationUtil::initialize();
  }
  // Leaves the app in the background; the test itself has to bring it back.
  void away(double seconds) {
    driver.setActive(false);
    driver.run(seconds);
  }
};

TEST_F(AppLifeTest, EndsAfterThreeMinutesInTheBackground) {
  // One second short of the 180 that end the app.
  away(179);
  EXPECT_TRUE(QextApplicationUtil::isBackGround());
  driver.setActive(true);
  // 179 and 10 would make 189, so this also shows that the count stops on return.
  driver.run(10);
  EXPECT_EQ(taken(), "");

  // On the way to the browser and back it stays; that holds once.
  AppTerminater::instance().blockAtOnce = true;
  // Far beyond the limit, but the block holds. It is used up by then, so the next absence of 180.1
  // seconds ends the app.
  away(400);
  driver.setActive(true);
  EXPECT_EQ(taken(), "");
  away(180.1);
  EXPECT_TRUE(taken().startsWith("exit"));
  driver.setActive(true);
}

TEST_F(AppLifeTest, TheNavigationBarIsThePlayersChoice) {
  SystemBar::setSystem([this](bool visible) { heard << (visible ? "bar" : "wide"); });
  DisplayUtil::changeDisplayByConfig();
  ClientConfig::instance().alwaysShowNavigationBar = true;
  DisplayUtil::changeDisplayByConfig();
  Device::set({.system = "iPhone OS 17.0 iPhone14,5"});
  DisplayUtil::changeDisplayByConfig();
  // Three calls leave two words: "wide" by default on Android, "bar" once the player wants it, and
  // nothing on an iPhone.
  EXPECT_EQ(taken(), "wide bar");
}

TEST(UrlTest, ReadsTheParametersOfALink) {
  using Found = QMap<QString, QString>;
  // Parameters begin after "//?", and a second "//?" ends them. A value stops at its second "=", a
  // name without "=" is left out, "%41" stays as it is, and the last of equal names wins.
  const std::pair<const char*, Found> cases[] = {
      {"pomul://?roomId=12&mode=view_clothes", {{"roomId", "12"}, {"mode", "view_clothes"}}},
      {"//?a=1=2", {{"a", "1"}}},
      {"//?flag&b=%41", {{"b", "%41"}}},
      {"//?a=1&a=2//?a=3", {{"a", "2"}}},
      {"pomul:/?a=1", {}},
      {"", {}},
  };
  for (const auto& [link, found] : cases) EXPECT_EQ(UrlUtil::parseParameters(link), found) << link;
}

TEST(AdConfigTest, ReadsItsSwitches) {
  Device::set({.system = "iPhone OS 17.0 iPhone14,5"});
  AdConfig::initialize({{"enabledInsentive", "True"}, {"bannerAdHeightDp", "32.9"}});
  // The switch wants "true" in small letters; "True" leaves it off.
  EXPECT_FALSE(AdConfig::enabledInsentive());
  // The fraction is cut off, not rounded, and a text that is no number gives 0.
  EXPECT_EQ(AdConfig::maxHeightDp, 32);
  AdConfig::initialize({{"enabledInsentive", "true"}, {"bannerAdHeightDp", "abc"}});
  EXPECT_TRUE(AdConfig::enabledInsentive());
  EXPECT_EQ(AdConfig::maxHeightDp, 0);
  // Naming this build's own version switches it off on the iPhone, while the same configuration
  // leaves it on for Android.
  AdConfig::initialize({{"disabledInsentiveVersion", GAME_VERSION}});
  EXPECT_FALSE(AdConfig::enabledInsentive());
  Device::set({.system = "Linux 6.1"});
  EXPECT_TRUE(AdConfig::enabledInsentive());
}

}  // namespace
