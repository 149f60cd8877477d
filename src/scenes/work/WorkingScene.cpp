/*
 * Runs the screen shown while the creature is at work, from the first menu to the return home. The
 * interface switches between a menu, which fades after a while, and a bare header. `listen`
 * decides whether taps and the fading timer are active, from the scene's state and the count in
 * `suspensions_`. Certificates, photos and the beginner board suspend it and must resume it
 * afterwards. The end of the job may be noticed at several points, and all of them go through
 * `goHomeIfOver`, which leaves only when nothing is in the way.
 */
#include "scenes/work/WorkingScene.h"

#include "helper/ad/AdBannerManager.h"
#include "helper/ad/FatigueFreeRecoveryHelper.h"
#include "helper/player/BeginnerChallengeHelper.h"
#include "helper/player/ExplainStatus.h"
#include "helper/player/TutorialStatus.h"
#include "helper/reward/AchiveCertSignal.h"
#include "model/DebugConfig.h"
#include "platform/clip/Loader.h"
#include "platform/stage/Stage.h"
#include "scenes/cert/CertScene.h"
#include "scenes/home/MiniKurageManager.h"
#include "scenes/home/ViewerInfoHeader.h"
#include "scenes/kingbonus/KingPointWindow.h"
#include "scenes/message/MessageScene.h"
#include "scenes/room/RoomBaseScene.h"
#include "scenes/room/RoomBgmLocator.h"
#include "scenes/work/ChoicedWork.h"
#include "scenes/work/WorkEndHelper.h"
#include "scenes/work/WorkingSceneView.h"
#include "script/ReserveScripts.h"
#include "script/scripts/WorkScripts.h"
#include "service/Services.h"
#include "service/UserDataService.h"
#include "service/activity/WorkService.h"
#include "service/social/MessageChecker.h"
#include "service/social/UnopendMessageHelper.h"
#include "task/ScreenShotTask.h"
#include "task/ShowBeginnerBoardTask.h"
#include "task/ShowCertsTask.h"
#include "ui/ad/RemoveBannerAdWindowManager.h"
#include "ui/dialog/TamveloDialog.h"
#include "ui/guide/BeginnerNavi.h"
#include "ui/guide/TutorialFingerRight.h"
#include "ui/parts/FadingControls.h"
#include "util/DisplayStringUtil.h"
#include "util/TransitSceneUtil.h"
#include "zel/core/Director.h"
#include "zel/display/TransparentTouchButton.h"
#include "zel/sound/XSoundManager.h"
#include "zel/util/MovieClipUtil.h"
#include "zel/util/RandomUtil.h"

namespace {

using WorkingMode = WorkingSceneView::Mode;

QString returnTimeText() {
  return DisplayStringUtil::date_HMM(UserData::viewer()->work.endDate);
}

QString shareTextOf(const WorkInfo& job) {
  constexpr std::array Endings{"のバイト中！", "のバイトをしています", "で働いています",
                               "でお仕事中！", "のバイトをがんばってます"};
  return UserData::viewer()->pomulName + "が" + job.name + RandomUtil::oneOf(Endings);
}

/// On a screen that is taller than the stage.
double animationY(const WorkInfo& job) {
  // `valign` picks the share of the vertical offset. With an offset of 80 the values 0, 1 and 2
  // give 80, 40 and -80. Any other value gives 0, and a negative offset counts as 0.
  constexpr std::array Shares{1., 0.5, -1.};
  bool isKnown = job.valign >= 0 && job.valign < std::ssize(Shares);
  return isKnown ? std::max(Director::offset().y(), 0.) * Shares[job.valign] : 0;
}

}  // namespace

WorkingScene::WorkingScene(Ref<WorkInfo> info, Ref<Loader> animation)
    : info_(std::move(info)), animation_(std::move(animation)) {}

WorkingScene::~WorkingScene() = default;

void WorkingScene::initialize() {
  const UserData& player = *UserData::viewer();
  // Added first, so that the small figures and then the controls lie above it.
  addChild(animation_)->setScale(3.56);
  kurageManager_ = addChild(make<MiniKurageManager>(/*isRoom=*/false));
  view_ = addChild(make<WorkingSceneView>());
  view_->fading->sigFadeOut.add(this, [this] { kurageManager_->hide(); });
  showJob();
  connectButtons();
  view_->shows.videoButton = player.isAvailableFreeRecovery() && player.fatigue > 0;
  // The exchange stands last so that the flag is used up only when the other conditions hold and
  // the hint really appears.
  view_->shows.beginnerHint = TutorialStatus::completeAll() &&
                              BeginnerChallengeHelper::stampedNum() < 4 &&
                              !std::exchange(*alreadyShowBeginnerChallenge, true);
  showMenu();
  XSoundManager::playBgm(RoomBgmLocator::bgm());
  watchMail();
  if (ExplainStatus::needTekipomulTutorial()) finger_ = make<TutorialFingerRight>();

  sigSceneActive.add(this, &WorkingScene::onActive);
  sigSceneDeactive.add(this, &WorkingScene::onDeactive);
  Stage::get().sigActivate.add(this, &WorkingScene::onForeground);
  // Keeps the job and its end as they are now, for the later checks whether this errand is over.
  errand_ = {.workInfoId = info_->id, .end = player.work.endDate};
  // The end can come to light in two ways, through the job's own signal or when the player's data
  // catches up, so both lead to the same check.
  $work().sigEndWork.add(this, &WorkingScene::goHomeIfOver);
  $userData().sigCatchUp.add(this, &WorkingScene::goHomeIfOver);
  $userData().sigCatchUp.add(view_->header.get(), &ViewerInfoHeader::refreshAll);
  // This scene reacts to the end by going home, so the notice for other screens is taken off here.
  // `finalize` puts it back.
  WorkEndHelper::removeWorkEndFunction();

  followBanner();
  AdBannerManager::instance().sigShowBottomBanner.add(this, &WorkingScene::followBanner);
  AdBannerManager::instance().sigHideBottomBanner.add(this, &WorkingScene::followBanner);
  delay(this, 0.05, &WorkingScene::captureWings);
}

void WorkingScene::finalize() {
  animation_->unload();
  if (finger_) finger_->removeFromParent();
  WorkEndHelper::addWorkEndFunction();
}

void WorkingScene::showJob() {
  view_->tfName->setText(info_->name);
  view_->ctfDate->setValue("帰宅 " + returnTimeText());
  if (!UserData::viewer()->work.coop) return;
  ChoicedWork::load(UserData::viewer()->work).then(this, [this](const Ref<ChoicedWork>& choice) {
    view_->nameCompanions(choice->getUserNames());
  });
}

void WorkingScene::connectButtons() {
  view_->btnCamera->sigTouch.add(this, &WorkingScene::takePhoto);
  view_->btnMail->sigTouch.add(this, [this] {
    Director::pushScene(make<MessageScene>());
    // Opening the messages clears the badge at once, without waiting for a new count.
    view_->shows.unread = 0;
    view_->refresh();
  });
  view_->btnCert->sigTouch.add(this, [] { Director::pushScene(make<CertScene>()); });
  view_->btnBeginner->sigTouch.add(this, &WorkingScene::showBeginnerBoard);
  view_->btnRemoveBanner->sigTouch.add(this, [this] {
    RemoveBannerAdWindowManager::show();
    view_->refresh();
  });
  view_->btnVideo->sigTouch.add(this, &WorkingScene::fatigueRecovery);
  view_->btnKingPoint->sigTouch.add(this, [this] { KingPointWindow::show(this, -53); });
  view_->btnCancelWork->sigTouch.add(this, &WorkingScene::askToCancel);
  view_->btnGoRoom->sigTouch.add(this, [] { TransitSceneUtil::transitNoCharaRoom(); });

  // Everything below is for recording only. The S key flips the visibility and stores it in the
  // static value shared with the room, so the next scene that reads it starts the same way.
  if (!DebugConfig::recordingMode()) return;
  view_->shows.anything = RoomBaseScene::defaultUiVisiblity;
  Stage::get().sigKeyDown.add(this, [this](KeyEvent& event) {
    if (event.key != Qt::Key_S || !isActive()) return;
    RoomBaseScene::defaultUiVisiblity = view_->shows.anything = !view_->shows.anything;
    view_->refresh();
  });
}

void WorkingScene::watchMail() {
  MessageChecker& checker = MessageChecker::instance();
  checker.start();
  // The checker runs in any case, but the badge is neither counted nor updated until the tutorial
  // is complete.
  if (!TutorialStatus::completeAll()) return;
  auto count = [this] {
    view_->shows.unread = UnopendMessageHelper::instance().messageNumForBadge();
    view_->refresh();
  };
  count();
  checker.sigNewArrival.add(this, count);
}

void WorkingScene::followBanner() {
  // The position is computed afresh instead of shifted from the last one, so repeated banner
  // signals do not add up.
  animation_->setY(animationY(*info_));
  view_->avoidBanner();
}

void WorkingScene::captureWings() {
  // The old value is remembered rather than assumed to be true, because recording mode may have
  // hidden the controls already.
  bool wasShown = std::exchange(view_->shows.anything, false);
  view_->refresh();
  animation_->setY(0);  // or a white edge shows where a banner has moved it
  Director::captureWings();
  animation_->setY(animationY(*info_));
  view_->shows.anything = wasShown;
  view_->refresh();
}

// Coming to the front, and leaving it.

void WorkingScene::onActive() {
  view_->refresh();
  // An errand that is over leads home after a short delay, with no listening or greeting first.
  // While certificates are showing this is passed over, and `showCerts` checks again when they are
  // done.
  if (errand_.isOver() && !isShowingCerts_) {
    delay(this, 0.1, &WorkingScene::goHomeIfOver);
    return;
  }
  listen();
  if (!isShowingCerts_) greetAfterCerts();
}

void WorkingScene::greetAfterCerts() {
  AchiveCertSignal::instance().add(this, &WorkingScene::showCerts);
  // Both callers come here with `isShowingCerts_` false, so if it is true now, `add` has already
  // run `showCerts`. The greeting must wait in that case, as it must for certificates still
  // queued.
  bool hasCerts = isShowingCerts_ || !AchiveCertSignal::waiting().empty();
  if (!hasCerts && suspensions_ == 0) greet();
}

void WorkingScene::onDeactive() {
  listen();
  AchiveCertSignal::instance().removeOwner(this);
  if (finger_) finger_->removeFromParent();
}

void WorkingScene::onForeground() {
  if (!isActive()) return;
  if (errand_.isOver()) return goHomeIfOver();
  // Coming back to the app restores a menu that was fading, but leaves the bare header as the
  // player set it.
  if (view_->mode() != WorkingMode::Header && suspensions_ == 0) showMenu();
}

// Menu, header and fading.

void WorkingScene::suspendUi() {
  // A count, not a flag, because suspensions may overlap. If certificates appear during a photo it
  // goes 0, 1, 2, 1, 0, and taps work again only at the last step. Every call needs exactly one
  // `resumeUi`.
  ++suspensions_;
  listen();
}

void WorkingScene::resumeUi() {
  --suspensions_;
  listen();
}

void WorkingScene::listen() {
  // Always begins by dropping the tap handler and the timer, so it can be called after any change
  // of state without connecting twice. While the scene is inactive or suspended it stops there.
  TouchManager::sigUp.removeOwner(this);
  view_->fading->stopTimer();
  if (!isActive() || suspensions_ > 0) return;
  TouchManager::sigUp.add(this, &WorkingScene::onStageTap);
  if (view_->mode() == WorkingMode::Menu) view_->fading->startTimer();
}

void WorkingScene::onStageTap() {
  // In the menu a tap hides it; in any other mode a tap brings it back.
  if (view_->mode() != WorkingMode::Menu) return showMenu();
  view_->setMode(WorkingMode::Header);
  BeginnerNavi::hide(*this);
  if (finger_) finger_->setVisible(false);  // it would lie over the counters' windows
  kurageManager_->hide();
  listen();
}

void WorkingScene::showMenu() {
  view_->setMode(WorkingMode::Menu);
  if (finger_) finger_->setVisible(true);
  kurageManager_->show();
  listen();
}

void WorkingScene::hideMenuForOffer() {
  suspendUi();
  view_->shows.menuButtons = false;
  view_->refresh();
}

void WorkingScene::showMenuAfterOffer() {
  view_->shows.menuButtons = true;
  view_->refresh();
  resumeUi();
}

// What the buttons do.

void WorkingScene::takePhoto() {
  // The clip stands still for the photo, and the animation is moved to 0 only for the capture
  // itself, then back to its place for the current offset.
  MovieClipUtil::setPlaying(*animation_->content(), false);
  hideMenuForOffer();
  kurageManager_->pause();
  if (finger_) finger_->setVisible(false);
  auto photo = make<ScreenShotTask>(this, shareTextOf(*info_), "帰宅時間:" + returnTimeText());
  photo->beforeCaptureFunc = [this] { animation_->setY(0); };
  photo->afterCaptureFunc = [this] { animation_->setY(animationY(*info_)); };
  auto goOn = [this] {
    MovieClipUtil::setPlaying(*animation_->content(), true);
    kurageManager_->resumeAndAddTouchArea();
    if (finger_) finger_->setVisible(true);
    showMenuAfterOffer();
  };
  // The same function serves success and failure. Otherwise a failed photo would leave the clip
  // stopped and the interface suspended.
  photo->start().then(this, goOn, goOn);
}

void WorkingScene::showBeginnerBoard() {
  hideMenuForOffer();
  kurageManager_->pause();
  AdBannerManager::instance().hideTopBanner();
  if (finger_) finger_->setVisible(false);
  make<ShowBeginnerBoardTask>(this)->start().then(this, [this] {
    if (finger_) finger_->setVisible(true);
    kurageManager_->resume();
    AdBannerManager::instance().showIfNeed();
    showMenuAfterOffer();
  });
}

void WorkingScene::fatigueRecovery() {
  FatigueFreeRecoveryHelper::freeRecovery().then(this, [this](const Ref<ChangeValues>& changes) {
    // No changes means no recovery, so the button and the meter stay as they are.
    if (!changes) return;
    view_->shows.videoButton = false;
    view_->refresh();
    Meter& meter = *view_->header->header->meterTired;
    meter.setValue(UserData::viewer()->fatigue);
    meter.refresh(true);
  });
}

void WorkingScene::askToCancel() {
  TamveloDialog::showQuestionOfScene("", "バイトを中断しますか？中断するとバイト代はもらえません。")
      .then(this, [this](bool yes) {
        if (!yes) return;
        // The job may have ended while the question was open. Then the player goes home as usual
        // and nothing is cancelled.
        if (errand_.isOver()) return goHomeIfOver();
        // Queued before the transit, so that the script is already waiting when the room opens.
        ReserveScripts::unshift(WorkScripts::createCancelWorkScript());
        TransitSceneUtil::transitMyRoomScene();
      });
}

/// Those that are achieved meanwhile are told when the scene listens again.
void WorkingScene::showCerts() {
  // The flag is set before anything is shown, since it is what keeps `goHomeIfOver` from leaving
  // in the middle.
  AchiveCertSignal::instance().removeOwner(this);
  isShowingCerts_ = true;
  suspendUi();
  make<ShowCertsTask>()->start().then(this, [this] {
    // Cleared before the check below, or `goHomeIfOver` would still find the scene busy and stay.
    // If the job goes on, the signal is joined again and further certificates get their turn.
    isShowingCerts_ = false;
    resumeUi();
    if (errand_.isOver()) return goHomeIfOver();
    if (isActive()) greetAfterCerts();
  });
}

// The end of the job.

void WorkingScene::goHomeIfOver() {
  // Checks everything itself, so any signal may call it at any time. A call that comes too early
  // is not stored: `onActive`, `onForeground` and the end of `showCerts` each ask again.
  bool isFree = isActive() && Stage::get().isActive() && !isShowingCerts_;
  if (isFree && errand_.isOver()) TransitSceneUtil::transitHome();
}
