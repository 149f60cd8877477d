/*
 * Takes one banner at a time through loading, showing and hiding. Three flags carry the state: one
 * for whether a banner is wanted, one for a load that runs, one for a banner that is up. A hide
 * during a load only clears the wish, which is looked at again when the load and the showing
 * answer. A failure drops the banner and takes the next kind from the candidates, while scene
 * changes and resizes feed into the same path.
 */
#include "helper/ad/AdBannerManager.h"

#include "helper/ad/AdRestrictHelper.h"
#include "helper/ad/AdmobHelper.h"
#include "helper/ad/AdmobInterstitialHelper.h"
#include "helper/ad/banner/AdmobAdaptiveBanner.h"
#include "helper/ad/banner/BlankBanner.h"
#include "helper/ad/banner/OwnAdBanner.h"
#include "model/player/UserData.h"
#include "platform/display/Shape.h"
#include "platform/stage/Stage.h"
#include "scenes/home/MyRoomLoadingScene.h"
#include "scenes/home/RunScriptLoadingScene.h"
#include "scenes/home/RunScriptScene.h"
#include "scenes/title/BootLoadingScene.h"
#include "scenes/visit/OtherRoomLoadingScene.h"
#include "scenes/visit/OtherUserRoomScene.h"
#include "scenes/work/WorkLoadingScene.h"
#include "scenes/work/WorkingScene.h"
#include "util/LocalLogUtil.h"
#include "zel/core/Director.h"
#include "zel/util/OsUtil.h"

namespace {

template <class... Scenes>
bool runningSceneIsOneOf() {
  return (static_cast<bool>(Director::runningScene().as<Scenes>()) || ...);
}

// The script scenes are ruled out first, so they get no banner even if they also match a type in
// the second list.
bool checkNeedBannerScene() {
  return !runningSceneIsOneOf<RunScriptScene, RunScriptLoadingScene>() &&
         runningSceneIsOneOf<MyRoomLoadingScene, MyRoomScene, OtherRoomLoadingScene,
                             OtherUserRoomScene, WorkLoadingScene, WorkingScene>();
}

}  // namespace

AdBannerManager& AdBannerManager::instance() {
  static auto* manager = new PerProgram<Ref<AdBannerManager>>(make<AdBannerManager>());
  return **manager;
}

void AdBannerManager::setUp() {
  Director::sigCompleteSceneTransition.add(this, &AdBannerManager::onChangeScene);
  sigShowBottomBannerFirst.add(this, [this] {
    // The game moves down by half the height: a banner 50 high gives an offset of 25. One at the
    // bottom moves nothing.
    if (!banner_->isPlacedBottom()) Director::setOffset(0, adAreaSize()->height() / 2);
  });
  sigHideBottomBannerFirst.add(this, [this] {
    if (!banner_->isPlacedBottom()) Director::setOffset(0, 0);
  });
}

// Which banner.

void AdBannerManager::initialize() {
  initializeCandidateBanner();
  initialized_ = true;
  preload();
}

void AdBannerManager::reset() {
  isNeedShowBanner_ = false;
  // Must come before initialize, since preload takes a new banner only when none is held.
  dropBanner();
  AdmobHelper::reset();
  AdmobInterstitialHelper::reset();
  initialize();
}

void AdBannerManager::initializeCandidateBanner() {
  // The order here is the order in which the kinds are tried.
  candidates_ = {Kind::Network, Kind::Own, Kind::Blank};
  if (OsUtil::isEmulator()) std::erase(candidates_, Kind::Network);
}

Ref<AdBanner> AdBannerManager::getNextBanner() {
  // A kind that is switched off is used up and skipped. The blank one is never checked against the
  // kill-list and is in each new round, so the loop ends. With the other two switched off, each
  // round gives just the blank banner.
  for (;;) {
    if (candidates_.empty()) initializeCandidateBanner();
    Kind kind = candidates_.front();
    candidates_.erase(candidates_.begin());
    if (kind == Kind::Blank) return make<BlankBanner>();
    if (kind == Kind::Own && !AdRestrictHelper::isDisableAd(DisableAdId::BANNER_OWN)) {
      return make<OwnAdBanner>();
    }
    if (kind == Kind::Network && !AdRestrictHelper::isDisableAd(DisableAdId::BANNER_SMART)) {
      return make<AdmobAdaptiveBanner>();
    }
  }
}

void AdBannerManager::preload() {
  if (!ENABLE_AD || UserData::viewer()->isEnableHideAd()) return;
  // This only makes the banner. Its load waits for a call of show, which follows at once for kinds
  // that always show.
  if (!banner_) banner_ = getNextBanner();
  if (banner_->alwaysShow()) show();
}

void AdBannerManager::dropBanner() {
  isCurrentShowBanner_ = isInPreparing_ = false;
  ground_->removeAllChildren();
  // The member is emptied first, so whatever runs during hide and dispose finds no banner held.
  if (auto banner = std::exchange(banner_, nullptr)) {
    banner->hide();
    banner->dispose();
  }
}

// Showing.

void AdBannerManager::showIfNeed() {
  if (isCurrentShowBanner_) return;
  if (runningSceneIsOneOf<BootLoadingScene>() || checkNeedBannerScene()) show();
}

void AdBannerManager::show(const Ref<AdBanner>& wanted) {
  const UserData& player = *UserData::viewer();
  if (!ENABLE_AD || player.isEnableHideAd() || player.isEnableHideBanner() || isRestrict) return;
  // The wish is noted before the check for a running load, so a hide and a new request during one
  // load still end with the banner on screen.
  isNeedShowBanner_ = true;
  if (isInPreparing_) return;
  LocalLogUtil::log("call show **************");
  if (!banner_) banner_ = wanted ? wanted : getNextBanner();
  LocalLogUtil::log("Banner:" + banner_->toString());
  isInPreparing_ = true;
  banner_->load().then(banner_.get(), [this] { onLoaded(); }, [this] { onFailure(); });
}

void AdBannerManager::onLoaded() {
  isInPreparing_ = false;
  LocalLogUtil::log(QString("after load ") + (isNeedShowBanner_ ? "true" : "false"));
  if (!isNeedShowBanner_) return;
  Ref<AdBanner> banner = banner_;
  // A resize comes through here again with the same banner, so listeners left from the last
  // showing go first; otherwise one answer could be handled twice.
  for (Signal<>* answer : {&banner->sigShow, &banner->sigFail, &banner->sigSuicide}) {
    answer->removeAll();
  }
  banner->sigShow.addOnce(banner.get(), [this] { onSuccess(); });
  banner->sigFail.addOnce(banner.get(), [this] { onFailure(); });
  banner->sigSuicide.addOnce(banner.get(), [this] { onSuicide(); });
  LocalLogUtil::log("call show");
  banner->show();
}

void AdBannerManager::onSuccess() {
  // Once it is up, a late failure no longer counts; only its own ending is still listened to.
  banner_->sigFail.removeAll();
  // The wish may have been withdrawn between the call of show and this answer.
  if (!isNeedShowBanner_) return hide();
  // Set before the signals, because the overlap heights that their listeners read are 0 without
  // it.
  isCurrentShowBanner_ = true;
  QRectF area = adAreaSize().value_or(QRectF());
  ground_->removeAllChildren();
  ground_->addChild(make<Shape>())->fill(0).rect(area.x(), area.y(), area.width(), area.height());
  Director::selfAdLayer()->addChildAt(ground_, 0);
  Stage::get().sigResized.add(this, &AdBannerManager::onResized);
  sigShowBottomBannerFirst.dispatch();
  sigShowBottomBanner.dispatch();
}

void AdBannerManager::onFailure() {
  // A showing that is repeated after a resize can fail while the banner counts as up. Hiding comes
  // before dropping, since hide sends its signals only while a banner is held.
  if (isCurrentShowBanner_) hide();
  dropBanner();
  preload();
}

void AdBannerManager::onSuicide() {
  isCurrentShowBanner_ = false;
  sigSuicideBottomBanner.dispatch();
  dropBanner();
  // A blank banner left in this round is passed over. If only that one was left, the list is now
  // empty and a new round starts from the first kind.
  std::erase(candidates_, Kind::Blank);
  show();
}

void AdBannerManager::onChangeScene() {
  if (!banner_ || banner_->alwaysShow()) return;
  bool hasPlace = checkNeedBannerScene();
  if (hasPlace != isCurrentShowBanner_) hasPlace ? show() : hide();
  // Needed when a load still runs: nothing is up, so a scene without a place calls no hide, and
  // this line alone keeps the banner from appearing.
  isNeedShowBanner_ = hasPlace;
}

/// Banners are measured in the screen's units, which now are others.
void AdBannerManager::onResized() {
  // The banner is shown again without a new load if it is still wanted, and onSuccess then lays
  // the ground and sends the signals for the new size.
  if (isShowBanner()) onLoaded();
}

// Hiding.

void AdBannerManager::hide() {
  // The banner stays held, so the next request loads and shows the same one. A running load isn't
  // stopped.
  isCurrentShowBanner_ = isNeedShowBanner_ = false;
  ground_->removeAllChildren();
  if (!banner_) return;
  banner_->hide();
  sigHideBottomBannerFirst.dispatch();
  sigHideBottomBanner.dispatch();
}

void AdBannerManager::hideTopBanner() {
  isNeedShowBanner_ = false;
  // The overlap is 0 for a banner at the bottom, which therefore stays.
  if (topBannerOverlapHeight() > 0) hide();
}

void AdBannerManager::hideAllAd() {
  // A banner at the top goes with its signals here; one at the bottom is taken off below without
  // them.
  hideTopBanner();
  isCurrentShowBanner_ = false;
  ground_->removeAllChildren();
  if (banner_) banner_->hide();
}

void AdBannerManager::hideCurrentBannerAndDispose() {
  hide();
  dropBanner();
}

void AdBannerManager::pauseBanner() {
  // The overlap heights read 0 until the banner resumes, though the game keeps its offset.
  isCurrentShowBanner_ = false;
  if (!banner_) return;
  ground_->setVisible(false);
  banner_->hide();
}

void AdBannerManager::resumeBanner() {
  isCurrentShowBanner_ = true;
  if (!banner_) return;
  ground_->setVisible(true);
  banner_->show();
}

// What it covers.

std::optional<QRectF> AdBannerManager::adAreaSize() const {
  return banner_ ? banner_->adStageArea() : std::nullopt;
}

bool AdBannerManager::showsAtBottom() const {
  return isShowBanner() && banner_->isPlacedBottom();
}

double AdBannerManager::topBannerOverlapHeight() const {
  if (!isShowBanner() || showsAtBottom()) return 0;
  // With a banner 50 high and the game 25 lower, 25 of the game's top is still covered.
  return adAreaSize()->height() - Director::offset().y();
}

double AdBannerManager::bottomBannerOverlapHeight() const {
  if (!isShowBanner()) return 0;
  // With a banner at the top, what is lost below is what the offset pushes off the screen.
  if (!showsAtBottom()) return Director::offset().y();
  return std::max(LayoutConst::SCREEN_HEIGHT - adAreaSize()->y(), 0.);
}

double AdBannerManager::leftBottomBannerOverlapHeight() const {
  // A banner that starts at exactly 320 still counts as covering the left.
  return showsAtBottom() && adAreaSize()->x() > 320 ? 0 : bottomBannerOverlapHeight();
}

bool AdBannerManager::checkOverlapBottomBanner(double stageY) const {
  return showsAtBottom() && stageY >= adAreaSize()->y();
}
