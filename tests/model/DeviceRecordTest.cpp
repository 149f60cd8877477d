/*
 * Checks the records the game keeps on the device, ClientStatus and ClientConfig, from saving to
 * the next start. Each is a single instance that reads its file when first asked for, so a test
 * counts on a process where instance() hasn't been called yet. earlierStart() saves from a child
 * process, and the test then reads the same folder as a later start would. The tests also damage
 * files, change players and servers, and move the clock.
 */
#include <unistd.h>

#include <QTemporaryDir>

#include "model/ClientConfig.h"
#include "model/player/ClientStatus.h"
#include "model/player/FlagId.h"
#include "platform/files/ObjectStore.h"
#include "platform/net/Servers.h"
#include "support/World.h"
#include "zel/display/text/FontNames.h"

namespace {

struct DeviceRecordTest : testing::Test {
  // The folder is a member, so it exists by the time this body runs.
  DeviceRecordTest() { Files::setRoot(folder.path()); }
  // The members go after this body, so saving has ended before the folder is removed.
  ~DeviceRecordTest() override { Files::finishSaving(); }

  /// What an earlier start of the game leaves on the device. It runs in a program of its own, since
  /// the records are read once in each.
  template <class Play>
  static void earlierStart(Play play) {
    auto run = [&] {
      play();
      // _exit() waits for nothing, so what is still being saved has to be finished first.
      Files::finishSaving();
      // _exit() runs no destructors, so the child doesn't delete the temporary folder that the
      // parent is about to read. A failed expectation in the child is passed on as exit code 1,
      // since the parent can't see it otherwise.
      _exit(testing::Test::HasFailure() ? 1 : 0);
    };
    EXPECT_EXIT(run(), testing::ExitedWithCode(0), "");
  }
  // Counted from World::now at the time of the call. Once a test has moved the clock to at(30),
  // the earlier start lies at at(-30).
  static QDateTime at(int hours) { return World::now.addSecs(hours * 3600); }

  QTemporaryDir folder;
  World world;
};

TEST_F(DeviceRecordTest, ProgressIsThereAtTheNextStart) {
  earlierStart([] {
    auto& status = ClientStatus::instance();
    EXPECT_EQ(status.lastGoShopDate, World::now);
    // There are 128 flags, 0 to 127. -1, 128 and 255 fall outside and are dropped, so three are
    // counted after the restart.
    for (int flag : {-1, 0, 34, 127, 128, 255}) status.setFlag(flag);
    // Eight addresses are kept: the ninth pushes out "1", while "2" to "9" stay.
    for (int i = 1; i <= 9; ++i) status.addChoicedScriptUrl(QString::number(i));
    // Asking for a count leaves an entry of 0 behind, which is why 3 turns up in popupCounts
    // later.
    EXPECT_EQ(status.getPopupCount(3), 0);
    status.incrementPopupCount(5);
    status.achivedCertIds = {7, 8, 7};
    // Takes out the first 7 and leaves the second, so {7, 8, 7} becomes {8, 7}.
    status.removeAchivedCert(7);
    status.kingPointChangeValue.add = 12;
    status.setKingBonusBeforeGotCerts(nullptr);
    status.save();
  });
  World::now = at(30);
  auto& status = ClientStatus::instance();
  EXPECT_EQ(status.lastGoShopDate, at(-30));
  EXPECT_EQ(std::count(status.flags.begin(), status.flags.end(), true), 3);
  EXPECT_TRUE(status.getFlag(ClientFlagId::DONE_EXPLAIN_AD) && !status.getFlag(128));
  EXPECT_FALSE(status.hasChoicedScriptUrl("1"));
  EXPECT_TRUE(status.hasChoicedScriptUrl("2") && status.hasChoicedScriptUrl("9"));
  EXPECT_EQ(status.popupCounts, (std::map<int, int>{{3, 0}, {5, 1}}));
  EXPECT_EQ(status.lastShowPopupDate, at(-30));
  EXPECT_EQ(status.achivedCertIds, (std::vector<int>{8, 7}));
  EXPECT_EQ(status.kingPointChangeValue.add, 12);

  World::table<CertInfoManager>("{'certInfoList':[{'id':8,'script':'a'},{'id':9,'script':'b'}]}");
  // Certificate 8 is on the list and has script "a". 9 has "b" but isn't on the list, so being in
  // the table isn't enough.
  EXPECT_TRUE(status.hasAchivedCertByScript("a"));
  EXPECT_FALSE(status.hasAchivedCertByScript("b"));
  World::table<MiniMaster>("{'kingBonusList':[{'point':0},{'point':50}]}");
  EXPECT_FALSE(status.kingBonusBeforeGotCerts());
  // 60 points lie in the tier that begins at 50, and that tier is what comes back. Before this,
  // the null stored by the earlier start reads as no bonus.
  status.setKingBonusBeforeGotCerts(Master::getKingBonus(60));
  EXPECT_EQ(status.kingBonusBeforeGotCerts()->point, 50);
  // A second status beside the shared instance is refused.
  EXPECT_THROW(make<ClientStatus>(), std::logic_error);
}

TEST_F(DeviceRecordTest, OnlyWhoIsNewStartsWithoutTheProgressOfThePlayerBefore) {
  auto& status = ClientStatus::instance();
  // Each call stands for a player signing in. Whether his opening is over decides what playFor()
  // leaves of the status.
  auto play = [&](const QString& id, bool isPastOpening) {
    auto player = make<UserData>();
    player->id = id;
    player->flags.set(FlagId::COMPLETE_OPENING_TUTORIAL, isPastOpening);
    status.playFor(*player);
  };
  for (int flag = 0; flag < ClientStatus::FLAG_NUM; ++flag) status.setFlag(flag);
  status.achivedCertIds = {8};
  play("1", false);  // a status from before it knew its player
  EXPECT_EQ(status.achivedCertIds.size(), 1U);
  status.userId = "1";  // from before it knew his server
  play("1", false);
  EXPECT_EQ(status.achivedCertIds.size(), 1U);
  // Someone else who is past the opening: the certificates waiting to be shown go, but the flags
  // for explanations stay, so he isn't taught again.
  play("2", true);
  EXPECT_TRUE(status.achivedCertIds.empty());
  EXPECT_TRUE(status.getFlag(ClientFlagId::DONE_EXPLAIN_WORK));
  // A new player loses the flags of progress as well. The agreement to the terms stays.
  play("3", false);
  EXPECT_FALSE(status.getFlag(ClientFlagId::FIRST_EAT));
  EXPECT_TRUE(status.getFlag(ClientFlagId::AGREED_TERMS_OF_SERVICE));

  status.setFlag(ClientFlagId::FIRST_EAT);
  // The same player on the same server keeps what he has done since.
  play("3", false);
  EXPECT_TRUE(status.getFlag(ClientFlagId::FIRST_EAT));
  // The same id on another server is another player, so his progress starts over.
  Servers::set("https://other.test");
  play("3", false);
  EXPECT_FALSE(status.getFlag(ClientFlagId::FIRST_EAT));
}

TEST_F(DeviceRecordTest, WhatCantBeReadCountsAsNone) {
  earlierStart([] {
    ClientStatus::instance().lastLevel = 40;
    ClientStatus::instance().save();
    ClientConfig::instance().enableBgm = false;
    ClientConfig::instance().save();
  });
  // Half a record stands for a broken file. The config gets the status record in full, which can
  // be read but is of the wrong class.
  QByteArray half = *Files::documents("ClientStatus").read();
  Files::documents("ClientStatus").write(half.left(half.size() / 2));
  Files::documents("ClientConfig").write(half);  // a record of another class
  EXPECT_EQ(ClientStatus::instance().lastLevel, 0);
  // A status that starts from nothing still has its full row of flags.
  EXPECT_EQ(ClientStatus::instance().flags.size(), 128u);
  EXPECT_TRUE(ClientConfig::instance().enableBgm);
  // Reading didn't replace the broken file; its bytes are as they were.
  EXPECT_EQ(*Files::documents("ClientStatus").read(), half.left(half.size() / 2));
}

TEST_F(DeviceRecordTest, SettingsFromElsewhereArePutRight) {
  earlierStart([] {
    auto& config = ClientConfig::instance();
    config.stageQuality = "16x16";
    // An unknown quality is an error in the run that sets it. After the next start it is shown as
    // the middle one, just as the opacity of 0 comes back as 60.
    EXPECT_THROW(config.stageQualityIndex(), std::invalid_argument);
    config.animation = ClientConfig::ANIMATION_ALLWAYS_OFF;
    config.objAndTableOpacityWhenLayoutDeco = 0;
    config.setSort("ShopScene", "PRICE");
    // The history holds 25 words with the newest first, so 26 words push out "1". Repeating "24"
    // moves it to the front without a second entry: 24, 26, 25, 23 and so on down to 2.
    for (int i = 1; i <= 26; ++i) config.addSearchHistory(QString::number(i));
    config.addSearchHistory("24");
    config.save();
  });
  auto& config = ClientConfig::instance();
  EXPECT_EQ(config.stageQualityDisplayValue(), "中");
  EXPECT_EQ(config.animationDisplayValue(), "常に停止");
  EXPECT_EQ(config.objAndTableOpacityWhenLayoutDeco, 60);
  EXPECT_EQ(config.getSort("ShopScene"), "PRICE");
  EXPECT_TRUE(config.getSort("ZukanScene").isEmpty());
  EXPECT_EQ(config.searchKeywordHistories.size(), 25u);
  EXPECT_EQ(config.searchKeywordHistories[0], "24");
  EXPECT_EQ(config.searchKeywordHistories[1], "26");
  EXPECT_EQ(config.searchKeywordHistories.back(), "2");
  EXPECT_EQ(ClientConfig::fontItems()[0].display, "自動");
}

TEST_F(DeviceRecordTest, AppOpenAdsKeepToTheirTimes) {
  auto& config = ClientConfig::instance();
  // With the clock frozen, time moves only by setDate(), and the dates can be compared exactly.
  Clock::freeze();
  Clock::setDate(World::now);
  auto player = World::player("{'hideAdExpire':null}");
  config.registerHideAppOpenAdExpireUpdater(player);
  EXPECT_FALSE(config.isShowAppOpenAd()) << "the tutorial comes first";
  player->flags.set(FlagId::COMPLETE_OPENING_TUTORIAL);
  // Registered again after the tutorial, the player's missing date makes the ads free from this
  // moment on.
  config.registerHideAppOpenAdExpireUpdater(player);
  EXPECT_EQ(config.hideAppOpenAdExpire, at(0));

  // The ad may be shown at hour 1 but not one or two hours later. updateAppOpenAdExpire() is
  // called each time all the same, and its third call within the day puts the date 23 hours after
  // the first.
  for (int hour : {1, 2, 3}) {
    Clock::setDate(at(hour));
    EXPECT_EQ(config.isShowAppOpenAd(), hour == 1);
    config.updateAppOpenAdExpire();
  }
  EXPECT_EQ(config.hideAppOpenAdExpire, at(1 + 23)) << "three within a day";
  // An earlier date doesn't shorten a wait that is already longer.
  config.updateAppOpenAdExpire(at(5));
  EXPECT_EQ(config.hideAppOpenAdExpire, at(24));
  // The registration above follows the player: a new hideAdExpire in his record pushes the date
  // back without a further call.
  player->applyChangeValues(Json::read<Ref<ChangeValues>>(
      json("{'hideAdExpire':'" + at(48).toString(Qt::ISODate) + "'}")));
  EXPECT_EQ(config.hideAppOpenAdExpire, at(48));

  Clock::setDate(at(49));
  EXPECT_TRUE(config.isShowAppOpenAd());
  // A daily limit of 0 turns the ads off, even after the waiting time is over.
  World::table<Versions>("{'appOpenAdDailyLimit':0}");
  EXPECT_FALSE(config.isShowAppOpenAd());

  config.lastShowBgRestrictHelpDate = at(49);
  // One day after the last showing is too soon; two days after, the help may appear again.
  for (int days : {1, 2}) {
    Clock::setDate(at(49 + 24 * days));
    EXPECT_EQ(config.isAvailableBgRestrictHelp(), days == 2);
  }
}

}  // namespace
