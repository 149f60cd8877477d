/*
 * Times the advertisement, the news and the player's card against a start whose speed depends on
 * the server. While waitShowInfomation_ is set or the news is open, showBanner() and
 * onTitleShown() do nothing. openNews() catches up on both if no news is wanted, and
 * onNewsClosed() brings the card. Delays run on the scene, so they wait while another screen is in
 * front.
 */
#include "scenes/title/TitleGreeting.h"

#include "helper/ad/AdBannerManager.h"
#include "helper/player/TutorialStatus.h"
#include "helper/system/BgRestrictedHelper.h"
#include "helper/system/GameStart.h"
#include "model/AppVersion.h"
#include "model/ClientConfig.h"
#include "model/DebugConfig.h"
#include "quorbi/Quorbi.h"
#include "quorbi/model/QuorbiConfig.h"
#include "scenes/title/AlertFacebookLoginTask.h"
#include "scenes/title/AppOpenAd.h"
#include "scenes/title/BootLoadingScene.h"
#include "scenes/title/TitlePage.h"
#include "scenes/title/TitleSceneView.h"
#include "ui/InfomationWindow.h"
#include "ui/window/WindowAtt.h"
#include "util/TransitSceneUtil.h"
#include "zel/core/Director.h"
#include "zel/util/DateUtil.h"

TitleGreeting::TitleGreeting(BootLoadingScene& scene, TitlePage& page)
    : scene_(scene), page_(page) {}

TitleGreeting::~TitleGreeting() = default;

void TitleGreeting::begin() {
  // Must exist before the news is scheduled, since showInfomationWindow() asks it whether it is
  // busy.
  appOpenAd_ = keep(make<AppOpenAd>());
  appOpenAd_->start(Ref<Scene>(&scene_));
  scheduleNews();
}

void TitleGreeting::showBanner() {
  if (!isNewsAhead()) AdBannerManager::instance().showIfNeed();
}

void TitleGreeting::onTitleShown() {
  if (!isNewsAhead()) showProfile();
}

// The news.

void TitleGreeting::scheduleNews() {
  if (AppVersion::isDevelpment() && DebugConfig::skipInfo) return;
  if (*BootLoadingScene::goesOn) return;
  // Another window already has the player's attention, so this start goes without news, and the
  // card and banner need not wait.
  if (Director::isShowingTamveloDialog() || WindowAtt::isNeedShow()) return;
  // Set now and not when the window opens, so that a title which appears within the 0.7 seconds
  // holds its card back.
  waitShowInfomation_ = true;
  scene_.delay(this, 0.7, &TitleGreeting::showInfomationWindow);
}

/// With a quick server the title is there before it.
bool TitleGreeting::isNewsAhead() const {
  return waitShowInfomation_ || InfomationWindow::isShowing();
}

void TitleGreeting::showInfomationWindow() {
  if (!appOpenAd_->isBusy()) return openNews();
  // By then he may be in the menu or at the login card. They come when he is back.
  appOpenAd_->sigComplete.addOnce(this,
                                  [this] { scene_.delay(this, 0, &TitleGreeting::openNews); });
}

void TitleGreeting::openNews() {
  // Cleared first: whatever is decided below, a title that comes later must be able to show its
  // card itself.
  waitShowInfomation_ = false;
  bool seenToday = ClientConfig::instance().showInfoOnceADay &&
                   DateUtil::isSameDay(ClientStatus::instance().lastShowInfoDate, Clock::date());
  // Known passes to Agreed in gameStart1() at once unless a terms window holds it up, so a stage
  // still at Known means that one is open, even for a player who agreed to earlier terms.
  bool isAskedForTerms =
      !TutorialStatus::agreedTermsOfService() || GameStart::stage() == GameStart::Known;
  bool wanted = !isAskedForTerms && TransitSceneUtil::directRoomAccessId.isEmpty() && !seenToday &&
                !DebugConfig::rapidPlay() && !DebugConfig::isDevelopScriptMode;
  if (!wanted) {
    // With the title already up, onTitleShown() has come and gone without the card, so it is made
    // up for here. With the title still to come, that call will show it.
    if (page_.isTitle()) showProfile();
    // Before the player is known there is no banner; his record brings it then.
    auto& banners = AdBannerManager::instance();
    if (banners.initialized()) banners.showIfNeed();
    return;
  }
  // Rests under the news; onNewsClosed() starts it again.
  page_.view()->pomul->stop();
  InfomationWindow::show();
  InfomationWindow::sigClose.addOnce(this, &TitleGreeting::onNewsClosed);
}

void TitleGreeting::onNewsClosed() {
  page_.view()->pomul->play();
  // One of its links may have opened a page. The rest comes when he is back.
  scene_.delay(this, 0, [this] {
    if (page_.isTitle()) showProfile();
  });
}

// The player.

void TitleGreeting::showProfile() {
  // Several ways lead here, and the first one wins: the card and the advice come once per
  // greeting.
  if (std::exchange(alreadyShowProfile_, true)) return;
  page_.showProfile();
  showPrompts();
}

void TitleGreeting::showPrompts() {
  const auto& user = Quorbi::current()->config()->user;
  // Facebook is the only login this account has; a single other one is enough to leave the notice
  // out.
  bool hasFacebookAlone = user && user->facebookLogin() && !user->twitterLogin() &&
                          !user->mixiLogin() && !user->emailLogin();
  if (!hasFacebookAlone) return explainRestriction();
  make<AlertFacebookLoginTask>(Ref<Container>(&scene_))
      ->start()
      .then(this, &TitleGreeting::explainRestriction);
}

void TitleGreeting::explainRestriction() {
  if (!BgRestrictedHelper::needShowHelp()) return;
  BgRestrictedHelper::showHelp(scene_).then(this, [] {
    // The date is noted when the help has completed, not when it opens.
    ClientConfig::instance().lastShowBgRestrictHelpDate = Clock::date();
    ClientConfig::instance().save();
  });
}
