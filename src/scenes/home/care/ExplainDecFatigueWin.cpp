/*
 * Offers four ways to lower the creature's fatigue: wonder goods, a bath, friend points or a
 * video. A way that succeeds ends in run(), which takes the window away, plays a script in the
 * room and leaves the mode when that completes. Goods and baths are picked in a scene of their
 * own, whose choice comes back through pick(). Banners are held back while such a scene or a video
 * covers the window.
 */
#include "scenes/home/care/ExplainDecFatigueWin.h"

#include "helper/ad/AdBannerManager.h"
#include "helper/ad/AdVideoUtil.h"
#include "helper/item/ItemInfoUtil.h"
#include "model/Item.h"
#include "model/itemInfo/ItemInfoBath.h"
#include "model/itemInfo/ItemInfoFushigi.h"
#include "platform/base/App.h"
#include "scenes/home/MyRoomScene.h"
#include "scenes/home/care/CareChoice.h"
#include "scenes/select/care/SelectBathScene.h"
#include "scenes/select/care/SelectFushigiScene.h"
#include "script/ScriptHelper.h"
#include "script/ScriptRuntime.h"
#include "script/scripts/SystemScripts.h"
#include "service/Services.h"
#include "service/UserDataService.h"
#include "service/analytics/Analytics.h"
#include "ui/dialog/TamveloDialog.h"
#include "ui/item/ItemIcon.h"
#include "util/DisplayStringUtil.h"
#include "zel/core/Director.h"
#include "zel/time/GameClock.h"
#include "zel/ui/component/TmButton.h"
#include "zel/ui/touch/TouchGuard.h"
#include "zel/util/TimeUtil.h"

class ExplainDecFatigueWinView : public ViewOf<ExplainDecFatigueWinView> {
 public:
  static constexpr auto File = "home/care/fatigue.svg";

  Part<TmButton> btnFushigi{this, "btnFushigi"}, btnBath{this, "btnBath"},
      btnFriendPoint{this, "btnFriendPoint"}, btnVideo{this, "btnVideo"},
      btnClose{this, "btnClose"};
  Part<Text> tfInterval{this, "tfInterval"};
  Part<CachedTextField> ctfFriendPoint{this, "friendPointDisplay.ctfFriendPoint"};
};

namespace {

/// The room would bring its banner back over the window when it comes to the front again.
void holdBannersBack() {
  AdBannerManager::instance().isRestrict = true;
}

// The hold is lifted a step later, so that the room still finds it when it comes to the front. The
// app owns the callback, since the window may be gone by then.
void allowBannersSoon() {
  Futures::later().then(app(), [] { AdBannerManager::instance().isRestrict = false; });
}

}  // namespace

ExplainDecFatigueWin::ExplainDecFatigueWin(MyRoomScene* home) : home_(home) {}
ExplainDecFatigueWin::~ExplainDecFatigueWin() = default;

void ExplainDecFatigueWin::setUp() {
  MSprite::setUp();
  using Win = ExplainDecFatigueWin;
  view_ = addChild(make<ExplainDecFatigueWinView>());
  view_->btnFushigi->sigTouch.add(this, [this] { pick<SelectFushigiScene>(&Win::useFushigi); });
  view_->btnBath->sigTouch.add(this, [this] { pick<SelectBathScene>(&Win::bathe); });
  view_->btnFriendPoint->sigTouch.add(this, &Win::useFriendPoints);
  view_->btnVideo->sigTouch.add(this, &Win::playVideo);
  view_->btnClose->sigTouch.add(this, [this] { home_->exitCurrentMode(); });
  addIcons();
  refreshIntervalTime();
  refreshFrinedPoint();
}

void ExplainDecFatigueWin::addIcons() {
  // Each pair is an item id and the x of its icon.
  constexpr std::pair<int, int> Places[] = {
      {ItemInfoFushigi::ID_GENKI_WATER, 170}, {7001, 463}, {7002, 553}, {7003, 643}};
  for (auto [id, x] : Places) {
    auto icon = addChild(ItemIcon::create(Item::create(id, 1), 80));
    icon->setPosition(x, 154);
    if (icon->itemInfo()) icon->setNum(ItemInfoUtil::getHaveItemNum(*icon->itemInfo()), true);
  }
}

// Without a valid time there is nothing to wait for and the video is open. If the next one is at
// 11:30 and it is 10:00, 5,400,000 ms are left: the button is off and the text tells the hour and
// a half. At 0 the button is on again.
void ExplainDecFatigueWin::refreshIntervalTime() {
  const QDateTime& next = UserData::viewer()->availableFreeRecovery;
  qint64 rest = next.isValid() ? GameClock::now().msecsTo(next) : 0;
  view_->btnVideo->setEnabled(rest <= 0);
  view_->tfInterval->setVisible(rest > 0);
  if (rest > 0) view_->tfInterval->setText("あと" + TimeUtil::toHHMMJp(rest) + "で利用可能");
}

void ExplainDecFatigueWin::refreshFrinedPoint() {
  view_->ctfFriendPoint->setValue(UserData::viewer()->friendPoint);
}

template <class Picker>
void ExplainDecFatigueWin::pick(void (ExplainDecFatigueWin::*use)(const Value&)) {
  holdBannersBack();
  // An empty choice means that nothing was picked, and the window stays as it was. The banners are
  // released in either case.
  Director::pushScene(make<Picker>(), {}, {this, [this, use](const Value& choice) {
                                             allowBannersSoon();
                                             if (choice) (this->*use)(choice);
                                           }});
}

void ExplainDecFatigueWin::useFushigi(const Value& choice) {
  Ref<Script> script = CareChoice::useFushigi(choice.toObject<ItemInfoFushigi>(), home_);
  // For goods without a use here the player has already seen an alert, and the window stays open
  // for another choice.
  if (script) run(script, /*withHeader=*/false);
}

void ExplainDecFatigueWin::bathe(const Value& choice) {
  auto bath = choice.toObject<ItemInfoBath>();
  // Asked before the script runs, while the record is still as it was. A creature that declines
  // the bath plays its script without the header, as no meter is to move.
  bool willBathe = $userData().isEnableBath(bath);
  // No second choice may be made while the script loads. run() releases the guard; if loading
  // fails, the mode is left instead.
  TouchGuard::of(this).enableTouchArea(false);
  CareChoice::bathe(bath, home_)
      .then(
          this, [=, this](const Ref<Script>& script) { run(script, willBathe); },
          [this] { home_->exitCurrentMode(); });
}

void ExplainDecFatigueWin::useFriendPoints() {
  CareChoice::confirmFriendPoints().then(this, [this](bool yes) {
    if (yes) run(SystemScripts::createUseFriendPointScript(home_), /*withHeader=*/true);
  });
}

void ExplainDecFatigueWin::playVideo() {
  const UserData& player = *UserData::viewer();
  // Checked again at the touch, because the button was set when the window opened.
  if (!player.isAvailableFreeRecovery()) {
    TamveloDialog::showAlert("利用できません",
                             DisplayStringUtil::date_MDHMM(player.availableFreeRecovery) +
                                 "まで、動画によるつかれ回復を利用できません。");
    return;
  }
  holdBannersBack();
  // Off at once, so that a second touch can't start another video.
  view_->btnVideo->setEnabled(false);
  AdVideoUtil::playIncentiveAd().then(this, &ExplainDecFatigueWin::onVideo);
}

void ExplainDecFatigueWin::onVideo(const PlayResult& result) {
  result.onCloseAd.then(app(), allowBannersSoon);
  if (!result.rewarded) {
    // The player left without the reward, so the button that playVideo() turned off is set afresh
    // from the time.
    result.onCloseAd.then(this, &ExplainDecFatigueWin::refreshIntervalTime);
    return;
  }
  // Now, while the record still has the fatigue from which the meter is to fall.
  home_->header->setVisible(true);
  removeFromParent();
  ScriptHelper::disableUi();
  Analytics::logAdReward("FREE_RECOVERY");
  // The request goes out while the ad may still be open. The script gets its future and can wait
  // for the answer, so closing the ad isn't held up by the server.
  auto recovery = $userData().freeRecovery();
  result.onCloseAd.then(this, [this, recovery] {
    home_->delay(this, 0.1, [this, recovery] {
      run(SystemScripts::createDecFatigueByMovieScript(home_, recovery), /*withHeader=*/true);
    });
  });
}

// The common end of all four ways. The window leaves the stage before the script starts, so that
// it doesn't cover the room, but it stays the owner of the callback that enables the UI again and
// leaves the mode.
void ExplainDecFatigueWin::run(const Ref<Script>& script, bool withHeader) {
  TouchGuard::of(this).release();
  ScriptHelper::disableUi();
  if (withHeader) home_->header->setVisible(true);
  removeFromParent();
  home_->scriptRuntime->run(script);
  home_->scriptRuntime->sigComplete.addOnce(this, [this] {
    ScriptHelper::enableUi();
    home_->exitCurrentMode();
  });
}
