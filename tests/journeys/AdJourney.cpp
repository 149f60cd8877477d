/*
 * Plays through the game with its ads: banners, rewarded videos, interstitials, the ad at the
 * start and the offerwall. A practice network stands in for the real one, and its outcome is set
 * before an ad is asked for; the server can be made slow, failing or differently configured. Each
 * journey starts a player, acts through the screen, and compares what is shown with the player's
 * data on the server. Banners, settings and flags are global, so the order of steps within a
 * journey matters.
 */
#include <QJsonArray>

#include "helper/ad/AdBannerManager.h"
#include "helper/ad/AdConfig.h"
#include "helper/ad/AdInterstitialManager.h"
#include "helper/ad/AdRestrictHelper.h"
#include "helper/ad/AdVideoAddSalaryTask.h"
#include "helper/ad/AdVideoKmoneyTask.h"
#include "helper/ad/AdVideoUtil.h"
#include "helper/ad/FatigueFreeRecoveryHelper.h"
#include "helper/ad/RewardAdManager.h"
#include "helper/ad/SkyflagUtil.h"
#include "helper/ad/banner/OwnAdSprite.h"
#include "helper/system/ReinitializeHelper.h"
#include "model/ClientConfig.h"
#include "platform/ads/AdvertisingId.h"
#include "platform/ads/PracticeAds.h"
#include "platform/base/App.h"
#include "platform/stage/Stage.h"
#include "platform/time/Clock.h"
#include "scenes/common/AboutTapjoyScene.h"
#include "scenes/common/AdVideoScene.h"
#include "scenes/etc/EtcScene.h"
#include "scenes/home/MyRoomScene.h"
#include "scenes/home/ViewerInfoHeader.h"
#include "scenes/title/BootLoadingScene.h"
#include "scenes/work/WorkingScene.h"
#include "service/RewardService.h"
#include "service/activity/WorkService.h"
#include "support/Detour.h"
#include "support/Journey.h"
#include "support/World.h"
#include "task/ScreenShotTask.h"
#include "ui/InfomationWindow.h"
#include "ui/ad/MiniKurage.h"
#include "ui/ad/RemoveBannerAdWindowManager.h"
#include "zel/screen/ScreenResolutionUtil.h"
#include "zel/sound/XSoundManager.h"
#include "zel/time/Intervals.h"
#include "zel/ui/touch/TouchManager.h"

namespace {

using Outcome = PracticeAds::Outcome;

// Starts on whatever scene is running and returns at once; the offer then waits for btnWatch.
void offerKmoney() {
  make<AdVideoKmoneyTask>(Director::runningScene().get())->start();
}

const Detour toOfferwall("offerwall", [] { SkyflagUtil::transitCushionScene(); });

struct AdJourney : Journey {
  AdBannerManager& banners = AdBannerManager::instance();

  // The outcome is set before the tap, because the tap starts the ad. It stays set, so later taps
  // on btnWatch repeat it.
  void watch(Outcome outcome) {
    PracticeAds::setOutcome(outcome);
    tap("btnWatch");
  }
  void closeAd() {
    tapAt(placeOf("btnCloseAd"));
    seeNo("practiceAd", 1s);
  }
  void dismissError(const QString& cause) {
    EXPECT_TRUE(see<Text>("tfError")->text().contains(cause)) << textOf("tfError");
    pass(1s);
    tapAt({480, 320});
    seeNo("tfError");
  }
  // The argument is put into the JSON as it stands, so it must be a whole object. The rules have
  // to be changed before the game starts and reads them.
  void setSwitches(const QString& optional) {
    standIn.changeRules(
        json(
            "{'applications': [{'id': 'Tamvelo', 'ad': {'android': {'rv_all': 2.9, 'inst_all': 1}},"
            "'optional': " +
            optional + "}]}")
            .toObject());
  }
  int kurages() { return reach<MyRoomScene>()->kurageManager->numChildren(); }

  /// Each button of the stage takes touches where it is drawn.
  void expectButtonsUnderTheirPictures(Container& in = Stage::get()) {
    for (const Ref<Node>& child : in.children()) {
      // Buttons without an active touch area are passed over. The inside of a button isn't
      // searched, only that of other containers.
      if (auto button = child.as<TmButton>();
          button && button->getTouchArea() && TouchManager::hasArea(button->getTouchArea())) {
        // The touch area is kept apart from the picture and can stay behind when the scene moves.
        // The centres are compared, and less than 4 in total is tolerated.
        QPointF off =
            button->getTouchArea()->rect.center() - button->boundsIn(Stage::get()).center();
        EXPECT_LT(off.manhattanLength(), 4) << button->path();
      } else if (child->asContainer()) {
        expectButtonsUnderTheirPictures(*child->asContainer());
      }
    }
  }
};

TEST_F(AdJourney, TheOwnBannerRunsAlongTheTopAndTheGameMakesRoom) {
  launchAs("veteran", {.with = "{'availableRewardVideo': 0}", .ads = true});
  see("ownBanner");
  see("btnStartApp");
  picture("title");
  QString before = Device::lastAddress();
  // Just below the strip, where a tap must not open the ad.
  tapAt({700, see<OwnAdSprite>("ownBanner")->area().height() + 5});
  EXPECT_EQ(Device::lastAddress(), before);
  passTitle();
  auto home = reach<MyRoomScene>();
  picture("home");
  auto strip = see<OwnAdSprite>("ownBanner");
  // The game as a whole moves down by half the strip's height, and the header within it by the
  // other half. Together they clear the strip.
  double half = strip->area().height() / 2;
  EXPECT_GT(half, 0);
  EXPECT_EQ(Director::offset().y(), half);
  EXPECT_EQ(home->header->y(), half);
  expectButtonsUnderTheirPictures();

  // A tap opens what shows now, also after the strip has drawn another app.
  QString first = strip->bannerInfo().url;
  // The strip may draw the same app again, so it gets up to twenty tries.
  for (int round = 0; round < 20 && strip->bannerInfo().url == first; ++round) {
    strip->setUpdateTime(45);
    pass(0.1s);
    EXPECT_NE(strip->bannerInfo().name, "ぽむる");
  }
  tapAt({480, half});
  EXPECT_EQ(Device::lastAddress(), strip->bannerInfo().url);
  // Without this, the line above would also pass if the strip had not changed at all.
  EXPECT_NE(Device::lastAddress(), first);

  tap("btnCert");
  seeNo("ownBanner");
  // The scene without a banner returns to its full height, and the touch areas have to follow once
  // it has settled.
  EXPECT_EQ(Director::offset().y(), 0);
  settle();
  expectButtonsUnderTheirPictures();
  Director::popScene();
  see("ownBanner");
  settle();
  expectButtonsUnderTheirPictures();

  banners.hideAllAd();
  EXPECT_FALSE(shows("ownBanner"));
  EXPECT_EQ(Director::offset().y(), 0);
  EXPECT_EQ(home->header->y(), 0);
  expectButtonsUnderTheirPictures();
}

TEST_F(AdJourney, ABeginnersNextGoalKeepsBelowABannerThatComesLater) {
  startAs("novice", {.with = "{'workRanks': {'1': {'count': 2}}}", .ads = true});
  auto goal = see("beginnerNavi");
  banners.hideTopBanner();
  pass(0.6s);
  // Taken without a banner, as the place from which the later shift is measured.
  double alone = goal->y();
  banners.showIfNeed();
  pass(0.6s);
  EXPECT_GT(banners.topBannerOverlapHeight(), 0);
  EXPECT_EQ(goal->y(), alone + banners.topBannerOverlapHeight());
  EXPECT_FALSE(shows("removeBannerAdButton")) << "it would look out from behind the goal";
  tap(goal);
  seeNo("beginnerNavi", 1s);
  see("removeBannerAdButton");
}

TEST_F(AdJourney, ABannerThatFailsGivesWayToTheNextKind) {
  // With its own banner out of reach, the game turns to the network's.
  standIn.fail(500, "banner_own");
  startAs("veteran", {.device = {.system = "Linux", .model = "Phone"}, .ads = true});
  see("practiceBanner");
  picture("the network's banner");

  // A banner that is dropped while it loads leaves the next one alone.
  banners.hideTopBanner();
  // This load gets no answer and is dropped by the reset. If it were still followed, it could end
  // the banner that comes next.
  PracticeAds::setOutcome(Outcome::Silence);
  banners.reset();
  banners.showIfNeed();
  // Rules out the network's banner too, which leaves only the blank kind.
  AdRestrictHelper::deviceDisableAds << DisableAdId::BANNER_SMART;
  banners.reset();
  PracticeAds::setOutcome(Outcome::ByHand);
  banners.showIfNeed();
  pass(1s);
  EXPECT_FALSE(banners.isShowBanner()) << "the own one has failed, and the blank one waits";
  banners.showIfNeed();
  until([&] { return banners.isShowBanner(); });
  EXPECT_FALSE(shows("practiceBanner") || shows("ownBanner"));
  // The blank kind lies at the very top, and the game again gives way by half its height.
  EXPECT_EQ(banners.adAreaSize()->top(), 0);
  EXPECT_EQ(Director::offset().y(), banners.adAreaSize()->height() / 2);
  EXPECT_LT(Director::offset().y(), 40);
}

TEST_F(AdJourney, TheKillListNamesAdsByDeviceAndByPlayer) {
  // Only the list for this system counts: the own banner is named under ios and still appears
  // here.
  startAs("veteran", {.with = "{'disableAds': {'android': ['rv_all'], 'ios': ['b_OwnAd']}}",
                      .device = {.system = "Linux", .model = "OldPhone 1"},
                      .ads = true});
  // These come from the device's model; the player's own rv_all is not among them.
  EXPECT_EQ(AdRestrictHelper::deviceDisableAds, QStringList({"b_AdMobSmart", "inst_all"}));
  see("ownBanner");
  EXPECT_EQ(RewardAdManager::getVideoCandidate().size(), 1u);
}

TEST_F(AdJourney, AJellyfishPaysForAVideoAndFliesOff) {
  startAs("veteran", {.ads = true});
  qint64 before = player.number("freeKmoney");
  auto kurage = see<MiniKurage>(nth(2, "miniKurage"));
  picture("jellyfish");
  // They don't fly before the buttons, nor before his photos.
  Ref<Node> camera = see("btnCamera");
  QRectF button = camera->boundsIn(*kurage->parent());
  // Puts the jellyfish over the middle of the camera button, so that the tap below has to go
  // through to the button.
  kurage->setPosition(button.center().x() - MiniKurage::WIDTH / 2., button.y() - 20);
  glimpse("jellyfish behind a button");  // a narrower window would leave it outside
  Container& layer = *reach<MyRoomScene>()->kurageManager;
  // Tied to the layer, and run just before the picture is taken, when the jellyfish must already
  // be hidden.
  ScreenShotTask::sigBeforeCapture.add(&layer, [&] { EXPECT_FALSE(layer.visible()); });
  tapAt(camera->boundsIn(Stage::get()).center());
  see("preview");
  picture("photo");
  tap("closeBtn");
  // Nor before what he looks at, where a tap on them would do nothing.
  if (ScreenResolutionUtil::enableScroll()) {
    tap("btnScroll");
    seeNo("miniKurage", 0.5s);
    tap("btnClose");
    see("miniKurage");
  }
  kurage->setPosition(480, 320);
  tapUntil("miniKurage");
  EXPECT_TRUE(shows(kurage));
  tap(kurage);
  see("ただいま増量中！今なら 2K もらえる！");
  picture("offer");
  ASSERT_TRUE(XSoundManager::isPlayingBgm());
  tap("btnWatch");
  see("practiceAd");
  glimpse("practice ad");
  // Coming back to the front normally concerns the music, but while the ad is open it has to stay
  // silent.
  driver.setActive(false);
  driver.setActive(true);
  EXPECT_FALSE(XSoundManager::isPlayingBgm());
  // The reward is on the server before the ad is closed, so a player who ends the game there
  // doesn't lose it.
  until([&] { return player.number("freeKmoney") == before + 2; }, 5s);
  EXPECT_TRUE(Director::runningScene().as<AdVideoScene>()) << "it is claimed while the ad shows";

  // However long the player stays in the ad, he isn't sent back to the title.
  Clock::setDate(Clock::date().addSecs(3600));
  pass(5.5s);
  EXPECT_FALSE(Intervals::isElapsed("to_background"));
  closeAd();
  reach<MyRoomScene>();
  until([&] { return kurage->hasLeft(); });
  glimpse("reward");
  EXPECT_TRUE(XSoundManager::isPlayingBgm());
  until([&] { return kurages() == 2; });
  EXPECT_TRUE(kurage->isDisabled);
  // A video paid elsewhere also sends one of them away, so the number falls from two to one.
  $reward().getVideoReward(RewardAdManager::lastRewardSource);  // for one watched in the shop
  until([&] { return kurages() == 1; });
  // Closing the ad doesn't end the grace at once. The hour spent in it counts only some seconds
  // later, within the next six.
  EXPECT_FALSE(Intervals::isElapsed("to_background"));
  until([] { return Intervals::isElapsed("to_background"); }, 6s);

  seeNo("miniKurage");  // they fade with the buttons, and come back with them
  tapAt({480, 320});
  tap("miniKurage");
  tap("checkOptOut");
  see("小クラゲぽむるを非表示にしました。");
  tap("btnCancel");
  seeNo("miniKurage", 0.5s);
  // The choice is kept in the settings, not just in the scene.
  EXPECT_TRUE(ClientConfig::instance().hideMiniKurage);
}

TEST_F(AdJourney, AJellyfishComesToWorkToo) {
  startAs("veteran", {.with = "{'fatigue': 0, 'hungry': 90, 'clean': 90}", .ads = true});
  // The job is begun on the server behind the game's back, so the game has to restart to learn of
  // it and open at work.
  player.call("tamvelo/work startWork2", "[1]");
  restart();
  reach<WorkingScene>();
  see("ownBanner");
  see("removeBannerAdButton");
  banners.hideTopBanner();  // as while somebody speaks
  EXPECT_FALSE(shows("removeBannerAdButton"));
  banners.showIfNeed();
  see("removeBannerAdButton");
  EXPECT_FALSE(shows("x2")) << "only those at home wear the campaign's badge";
  picture("at work");
  auto paid = see<MiniKurage>(nth(2, "miniKurage"));
  tap(paid);
  pass(8s);
  watch(Outcome::Reward);
  see("2Kマネー入手しました");
  // The paid one has flown off, and another can be tapped.
  until([&] { return paid->hasLeft() && canTap("miniKurage"); }, 4s);
  EXPECT_TRUE(banners.isShowBanner());
  seeNo("miniKurage");  // they fade with the buttons again, and a tap brings them back
  tapAt({480, 320});
  see("miniKurage");

  skip(1h);
  auto home = reach<MyRoomScene>();
  // The arrow sits in the speech box, whose parent bounds are compared. With a banner the header
  // lies lower, and the box must not cover the bath meter.
  auto words = see("talk_arrow")->parent();
  EXPECT_TRUE(banners.isShowBanner());
  EXPECT_FALSE(words->boundsIn(*home).intersects(home->header->header->meterBath->boundsIn(*home)));
  glimpse("back from work");
}

TEST_F(AdJourney, WhoHasBoughtTheAdsAwayIsPaidForATap) {
  startAs("veteran", {.with = "{'hideAdExpire': '+3d'}", .ads = true});
  // No video is offered, and the reward comes straight from the tap.
  tap("miniKurage");
  see("2Kマネー入手しました");
  EXPECT_FALSE(shows("btnWatch") || banners.isShowBanner());
  RemoveBannerAdWindowManager::show();
  see("現在は広告は非表示状態になっています。");
}

TEST_F(AdJourney, EachOutcomeOfAVideoHasItsEnd) {
  startAs("veteran");
  qint64 before = player.number("freeKmoney");
  offerKmoney();
  watch(Outcome::ClosedEarly);
  see("動画視聴が中断されました");

  // The offer stays open after an interrupted video, so the next outcome can be tried without a
  // new one.
  watch(Outcome::Error);
  see("tfError");
  picture("error");
  dismissError("(AdError{_noFill=false,_cause=adLoadError (1)})");

  // The network is tested by fetching this file. When that fails, the outcome set on the next line
  // isn't reached and the error names the network.
  standIn.fail(500, "check.txt");
  watch(Outcome::Reward);
  dismissError("(bad_network)");
  standIn.behave();

  // The ad that comes after the player has given up stays away.
  watch(Outcome::Silence);
  // Without an answer the way back appears only after a wait, so up to 32 seconds are allowed.
  see("btnReturn", 32s);
  glimpse("no answer");
  tap("btnReturn");
  // From now on the ad would come, but the player has already cancelled.
  PracticeAds::setOutcome(Outcome::ByHand);
  dismissError("(USER_CANCEL)");
  EXPECT_FALSE(shows("practiceAd"));
  // None of the outcomes so far has paid.
  EXPECT_EQ(player.number("freeKmoney"), before);

  PracticeAds::setOutcome(Outcome::NoFill);
  std::optional<bool> rewarded;
  // Here a lack of ads is an error without a reward. The offer of Kマネー allows it and pays, as the
  // tap further down shows.
  AdVideoUtil::playIncentiveAd(false, /*allowNoFill=*/false)
      .then(app(), [&](const PlayResult& result) { rewarded = result.rewarded; });
  dismissError("_noFill=true");
  // An unset value isn't equal to false, so this also proves that the promise was answered.
  EXPECT_EQ(rewarded, false);

  tap("btnWatch");
  see("表示できる広告がありませんでした");
  see("2Kマネー入手しました");
  // Waits until the message has gone, or the next check for the same words would find this one.
  seeNo("2Kマネー入手しました");

  // On a slow network an interstitial stands in, which pays however soon it's closed.
  standIn.slow(2, "check.txt");
  // The reward itself is slow too, hence the long wait for the message below.
  standIn.slow(25, "getVideoReward");
  offerKmoney();
  watch(Outcome::ClosedEarly);
  see("2Kマネー入手しました", 60s);
  // Two payments of 2 each: one when there was no ad, one for the interstitial.
  EXPECT_EQ(UserData::viewer()->freeKmoney, before + 4);
  EXPECT_FALSE(shows("btnWatch"));
}

TEST_F(AdJourney, VideosKeepTheBannerAwayForUpToADay) {
  startAs("veteran", {.with = "{'availableRewardVideo': 0}", .ads = true});
  tap("removeBannerAdButton");
  see("バナー広告は表示されています");
  picture("remove the banner");
  watch(Outcome::Error);
  dismissError("AdError");

  // The video is watched but the extension fails, so the banner must remain and the offer must
  // stay usable.
  standIn.fail(500, "expandHideBannerExpire");
  watch(Outcome::Reward);
  tap("OK");
  standIn.behave();
  see("ownBanner");

  tap("btnWatch");
  see("バナー非表示期間を延長しました");
  seeNo("ownBanner", 0.5s);
  // Some time has passed since the extension, so the full hours left may already read 11.
  EXPECT_TRUE(textOf("tfHour").contains("あと 11時間") || textOf("tfHour").contains("あと 12時間"));
  picture("half a day");
  tap("btnWatch");
  tap("btnWatch");
  see("ctfOverLimit");
  // At the limit the button is still drawn but no longer takes taps.
  EXPECT_FALSE(canTap("btnWatch"));
  picture("the limit");
  tap("checkOptOut");
  see("広告を消すボタンを非表示にしました。");
  tap("btnCancel");
  seeNo("tfHour");
  EXPECT_EQ(Director::offset().y(), 0);
  // Hiding this button lasts only until the next start, unlike the jellyfish, whose choice goes
  // into the settings.
  EXPECT_FALSE(*RemoveBannerAdWindowManager::SHOW_REMOVE_BANNER_AD_BUTTON);
  ReinitializeHelper::restart();
  EXPECT_TRUE(*RemoveBannerAdWindowManager::SHOW_REMOVE_BANNER_AD_BUTTON);
}

TEST_F(AdJourney, AVideoAddsToThePayAndTakesFatigueAway) {
  startAs("veteran", {.with = "{'fatigue': 30}"});
  auto home = reach<MyRoomScene>();
  // The job runs and ends by direct calls to the server, which leaves a finished one to add pay
  // to.
  player.call("tamvelo/work startWork2", "[1]");
  skip(20min);
  player.call("tamvelo/work completeWork2");
  qint64 before = player.number("tolmi");
  int closed = 0;
  auto offer = [&] {
    make<AdVideoAddSalaryTask>(home.get(), 50)->start().then(app(), [&] { ++closed; });
  };
  offer();
  see("+50");
  picture("more pay");
  // The video was seen but the pay can't be fetched. The offer stays, and the second tap works.
  standIn.fail(500, "getRewardTolmi");
  watch(Outcome::Reward);
  tap("OK");
  standIn.behave();
  tap("btnWatch");
  see("追加のお給料をもらったよ!");
  skip(20s);  // he may read it for as long as he likes
  pass(1s);
  tapAt({480, 320});
  until([&] { return closed == 1; });
  EXPECT_GT(player.number("tolmi"), before);

  // The same job can't be paid extra twice: this time the player is told that he has had it.
  offer();
  tap("btnWatch");
  see("追加のバイト代を受け取りました");
  until([&] { return closed == 2; });

  FatigueFreeRecoveryHelper::freeRecovery();
  see("つかれが10回復しました。");
  tap("OK");
  // A second recovery right after the first is refused, with the time from which it works again.
  FatigueFreeRecoveryHelper::freeRecovery();
  see("まで、動画によるつかれ回復を利用できません。");
}

TEST_F(AdJourney, InterstitialsKeepTheirGaps) {
  setSwitches("{'enabledInterstitialAd': 'true', 'enabledInsentive': true}");
  startAs("veteran", {.with = "{'interstitialInterval': 120}"});
  EXPECT_FALSE(AdConfig::enabledInsentive()) << "only the text turns a switch on";
  // The rules say 2.9, and the weight is cut down to a whole number.
  EXPECT_EQ(RewardAdManager::getWeight("rv_all"), 2);
  // Asks for an interstitial, waits until it is over, and tells whether an ad was seen on the way.
  auto comes = [&] {
    bool isOver = false, came = false;
    AdInterstitialManager::show().then(app(), [&] { isOver = true; });
    // The ad can vanish before the promise is answered, so having seen it once is remembered. The
    // comma makes isOver alone end the wait.
    until([&] { return (came = came || shows("practiceAd")), isOver; });
    EXPECT_FALSE(shows("loadingAd"));
    return came;
  };

  PracticeAds::setOutcome(Outcome::NoFill);
  EXPECT_FALSE(comes());
  PracticeAds::setOutcome(Outcome::ByHand);
  AdInterstitialManager::show();  // the failure has begun no gap
  // A curtain covers the screen for about a second and blocks taps, so that no tap meant for the
  // game lands on the ad.
  pass(0.9s);
  EXPECT_TRUE(shows("loadingAd") && !shows("practiceAd") && !canTap("btnCert"));
  glimpse("before an interstitial");
  see("practiceAd", 0.3s);
  closeAd();
  seeNo("loadingAd", 0.5s);

  PracticeAds::setOutcome(Outcome::Reward);
  skip(10s);
  // Ten seconds into a gap of 120, this would end after 55. The longer wait stands: at 118 seconds
  // none comes, at 120 one does.
  AdInterstitialManager::giveGrace(45);  // never shortens a wait
  skip(108s);
  EXPECT_FALSE(comes());
  skip(2s);
  EXPECT_TRUE(comes());

  // Long enough to leave the gap of 120 seconds behind, so only the video that follows can hold an
  // interstitial back.
  skip(10min);
  AdVideoUtil::playIncentiveAd();
  reach<AdVideoScene>();
  reach<MyRoomScene>();
  // A rewarded video gives a grace of 45 seconds: after 43 nothing comes, two seconds later it
  // does.
  skip(43s);
  EXPECT_FALSE(comes());
  skip(2s);
  EXPECT_TRUE(comes());

  // The one that was loaded ahead is lost by then, and no other comes up late.
  away(45min);
  passTitle();
  reach<MyRoomScene>();
  PracticeAds::setOutcome(Outcome::Silence);
  AdInterstitialManager::show();
  see("loadingAd");
  // When the network stays silent the curtain must lift by itself, or the game would remain
  // blocked.
  seeNo("loadingAd", 35s);
  // An answer that comes now belongs to a request already given up.
  PracticeAds::setOutcome(Outcome::ByHand);
  pass(3s);
  EXPECT_FALSE(shows("practiceAd"));
}

TEST_F(AdJourney, TheAdAtTheStartComesOnlyWhenTheServerAllowsIt) {
  startAs("veteran");
  skip(1min);
  // This start makes the settings from the rules, which name no daily limit yet.
  restart();
  EXPECT_FALSE(shows("practiceAd"));
  EXPECT_FALSE(ClientConfig::instance().hideAppOpenAdExpire.isValid())
      << "a new process would explain an ad that never comes";

  standIn.changeRules(json("{'versions': {'appOpenAdDailyLimit': 3}}").toObject());
  // The new rule is only read here; the ad itself comes with the next process.
  restart();
  ASSERT_TRUE(ClientConfig::instance().isShowAppOpenAd());
  relaunch();
  see("practiceAd");
  closeAd();
  passTitle();
  // One has just been shown, so another isn't due yet.
  EXPECT_FALSE(ClientConfig::instance().isShowAppOpenAd());
}

/// The news wait for it, and he has gone on meanwhile.
TEST_F(AdJourney, ALateAdAtTheStartHoldsUpNobody) {
  standIn.changeRules(json("{'versions': {'appOpenAdDailyLimit': 3}}").toObject());
  startAs("veteran");
  skip(24h);
  // Lets the news come up after the start; they are what the late ad holds back.
  ClientConfig::instance().showInfoOnceADay = false;
  PracticeAds::setOutcome(Outcome::Silence);
  relaunch();
  tap("btnMenu");
  reach<EtcScene>();
  // The answer arrives while he is in the menu. The news are free to come, but must not open on
  // top of that scene.
  PracticeAds::setOutcome(Outcome::NoFill);
  pass(3s);
  EXPECT_FALSE(InfomationWindow::isShowing());
  tap("closeBtn");
  // Back from the menu, the news that were put off appear after all.
  until([] { return InfomationWindow::isShowing(); });
  tap("btnClose");
  tap("btnStartApp");
}

TEST_F(AdJourney, TheOfferwallOpensInTheBrowser) {
  // An id with a space and an ampersand shows whether the address is escaped: it must arrive as
  // a%20b%26c, or the & would begin a new parameter.
  AdvertisingId::setSystem([](const AdvertisingId::Answer& answer) { answer("a b&c", false); });
  startAs("veteran", {.date = "2025-12-10 12:00"});
  SkyflagUtil::transitCushionScene();
  reach<AboutTapjoyScene>();
  see("【期間限定】Kマネーを1.5倍に増量中！");
  picture("offerwall");
  tap("btnNotGetKmoney");
  EXPECT_EQ(Device::lastAddress(), standIn.url("/cdn/tamvelo/free_kmoney.html"));
  // Lets the first page finish opening before the other button is tried.
  pass(1s);
  tap("btnGetKmoney");
  EXPECT_EQ(
      Device::lastAddress(),
      standIn.url("/ad/p/ow/index?_owp=&suid=" + player.text("skyfallId") + "&sad=a%20b%26c"));
  tap("btnGetKmoney");  // the page closes once all the same
  away(5s);
  reach<MyRoomScene>();

  // After so long the game starts anew, and there is nothing to go back to.
  SkyflagUtil::transitCushionScene();
  tap("btnGetKmoney");
  away(26h);
  see("btnStartApp");
}

// Nine letters get a tenth of the width each, so 140 gives 14, held between 8 and 15: 900 gives
// 15, and 50 gives 8. A second line fits while twice the letter width leaves 12 of the height: 2 ×
// 14 + 12 = 40 fits, 2 × 14.5 + 12 = 41 doesn't. Where the width had to be raised to 8, one line
// is expected in spite of a height of 90.
TEST(OwnAdSpriteTest, MessagesTakeTwoLinesWhereTheyFit) {
  struct {
    int width, heightDp;
    double letterWidth;
    int lines;
  } cases[] = {{140, 40, 14, 2}, {145, 40, 14.5, 1}, {900, 40, 15, 1}, {900, 50, 15, 2},
               {100, 32, 10, 2}, {105, 32, 10.5, 1}, {50, 90, 8, 1}};
  for (const auto& it : cases) {
    auto fit = OwnAdSprite::fitMessages(it.width, 9, it.heightDp);
    EXPECT_EQ(fit.letterWidth, it.letterWidth) << it.width;
    EXPECT_EQ(fit.lines, it.lines) << it.width << " " << it.heightDp;
  }
}

}  // namespace
