/*
 * Runs the home while no other mode is active: it shows the buttons, lets the creature idle and
 * turns taps into new modes or scenes. enterMode and resume both end in listen, which connects the
 * stage's signals and starts the fade timer; exitMode and pause undo that through stopListening.
 * When the timer runs out, the controls fade, lose their touch areas and leave the stage, and
 * wakeControls reverses these steps. Much of it depends on TutorialStatus::completeAll, before
 * which there is no fading, no unread badge and no hint at the challenges.
 */
#include "scenes/home/FreeMode.h"

#include "helper/ad/AdBannerManager.h"
#include "helper/player/BeginnerChallengeHelper.h"
#include "helper/player/TutorialStatus.h"
#include "model/campaign/NoticeInfo.h"
#include "platform/stage/Stage.h"
#include "scenes/cert/CertScene.h"
#include "scenes/home/HomeBannerButton.h"
#include "scenes/home/MyRoomScene.h"
#include "scenes/home/board/BeginnerBoardMode.h"
#include "scenes/home/care/MenuMode.h"
#include "scenes/message/MessageScene.h"
#include "scenes/room/IdleLoop.h"
#include "scenes/room/modes/ModeHolder.h"
#include "scenes/room/modes/RoomModeQueue.h"
#include "scenes/room/modes/ScreenShotMode.h"
#include "scenes/room/modes/ScrollMode.h"
#include "service/social/UnopendMessageHelper.h"
#include "ui/ad/RemoveBannerAdWindowManager.h"
#include "ui/guide/BeginnerNaviComponent.h"
#include "ui/parts/FadingControls.h"
#include "ui/status/Badge.h"
#include "util/UiLoader.h"
#include "zel/core/Director.h"
#include "zel/screen/ScreenResolutionUtil.h"
#include "zel/time/GameClock.h"

namespace {

template <class Mode>
void queueMode() {
  RoomModeQueue::push(ModeHolder::get<Mode>());
}

// Adds up the counts of all kinds of work; an entry without a rank counts as 0.
int jobsDone(const UserData& player) {
  int sum = 0;
  for (const auto& [id, rank] : player.workRanks) sum += rank ? rank->count : 0;
  return sum;
}

}  // namespace

FreeMode::FreeMode() = default;
FreeMode::~FreeMode() = default;

Ref<MyRoomScene> FreeMode::home() const {
  return room().as<MyRoomScene>();
}

// The buttons whose touch areas are removed and measured together. The banner isn't among them
// because it may not exist, so callers treat it separately.
std::array<TmButton*, 6> FreeMode::buttons() const {
  return {btnCamera.get(),   btnMail.get(),   btnCert.get(),
          btnBegginer.get(), btnScroll.get(), removeBannerAdButton.get()};
}

void FreeMode::setUp() {
  ViewOf::setUp();
  removeBannerAdButton->setVisible(RemoveBannerAdWindowManager::needShowRemoveAdBannerButton());
  shareHintBeginnerChallenge->setVisible(false);
  badge_ = controls->addChild(Badge::create(0));
  badge_->setName("mailBadge");
  // Placed relative to the mail button before either is moved to the screen's edge. Both then go
  // through keepToEdge with the same side, which keeps the badge on its button.
  badge_->setPosition(btnMail->x() + 28, btnMail->y() - 24);
  badge_->setVisible(false);
  for (Node* part :
       std::initializer_list<Node*>{btnCamera.get(), btnMail.get(), badge_.get(), btnCert.get(),
                                    btnBegginer.get(), shareHintBeginnerChallenge.get()}) {
    ScreenResolutionUtil::keepToEdge(*part, -1);
  }
  ScreenResolutionUtil::keepToEdge(*btnScroll, 1);
  // This callback is the only caller of showButtons, so the visibility of five of the buttons is
  // decided here, again with each new fit. The scroll button needs that, as enableScroll belongs
  // to the screen.
  ScreenResolutionUtil::keepFitted(*this, [this] { showButtons(); });
  connectButtons();
  fading_ = keep(make<FadingControls>(std::vector<Node*>{controls.get()}));
  fading_->sigFadeOut.add(this, &FreeMode::onFadeOut);
  // Faded controls leave the tree but stay referenced by their Part, so that wakeControls can add
  // them again.
  fading_->sigGone.add(this, [this] { controls->removeFromParent(); });
}

void FreeMode::connectButtons() {
  btnCamera->sigTouch.add(this, [] { queueMode<ScreenShotMode>(); });
  btnMail->sigTouch.add(this, [this] {
    Director::pushScene(make<MessageScene>());
    badge_->setVisible(false);
  });
  btnCert->sigTouch.add(this, [] { Director::pushScene(make<CertScene>()); });
  btnBegginer->sigTouch.add(this, [] { queueMode<BeginnerBoardMode>(); });
  btnScroll->sigTouch.add(this, [] { queueMode<ScrollMode>(); });
  removeBannerAdButton->sigTouch.add(this, [this] {
    removeBannerAdButton->setVisible(false);
    RemoveBannerAdWindowManager::show();
  });
}

void FreeMode::dispose() {
  // Faded-out controls have no parent, so disposing of this node's children wouldn't reach them.
  if (!controls->parent()) controls->dispose();
  ViewOf::dispose();
}

// Coming and going.

void FreeMode::enterMode() {
  home()->header->setVisible(false);
  home()->idleLoop->start();
  if (TutorialStatus::completeAll()) {
    showUnread(UnopendMessageHelper::instance().messageNumForBadge());
    MessageChecker::instance().sigNewArrival.add(this, &FreeMode::onNewArrival);
    hintAtBeginnerChallenge();
  }
  addBanner();
  home()->showBeginnerNavi();
  listen();
  home()->catchUp();
}

// The creature goes on idling under whatever mode follows.
void FreeMode::exitMode() {
  stopListening();
  // These two connections outlast pause, so new messages and a banner that finishes loading still
  // arrive while another mode lies on top. Only leaving the mode ends them.
  MessageChecker::instance().sigNewArrival.removeOwner(this);
  UiLoader::sigCompleteLoadMyRoomBanner.removeOwner(this);
}

void FreeMode::pause() {
  stopListening();
  home()->idleLoop->pause();
}

void FreeMode::resume() {
  home()->idleLoop->start();
  // The count is read afresh, since messages may have been read or have come in during the pause.
  if (TutorialStatus::completeAll()) {
    showUnread(UnopendMessageHelper::instance().messageNumForBadge());
  }
  listen();
  home()->catchUp();
}

// Can be called repeatedly: it disconnects first, so a tap is never handled twice, and each call
// starts the fade timer anew. wakeControls relies on both.
void FreeMode::listen() {
  stopListening();
  avoidAdBanner();
  AdBannerManager::instance().sigShowBottomBanner.add(this, &FreeMode::avoidAdBanner);
  AdBannerManager::instance().sigHideBottomBanner.add(this, &FreeMode::avoidAdBanner);
  TouchManager::sigUp.add(this, &FreeMode::onStageTap);
  Stage::get().sigActivate.add(this, &FreeMode::wakeControls);
  // During the first steps nothing is there to fade, and a tap that brings it back would seem lost.
  if (TutorialStatus::completeAll()) fading_->startTimer();
}

void FreeMode::stopListening() {
  AdBannerManager::instance().sigShowBottomBanner.removeOwner(this);
  AdBannerManager::instance().sigHideBottomBanner.removeOwner(this);
  TouchManager::sigUp.removeOwner(this);
  Stage::get().sigActivate.removeOwner(this);
  fading_->stopTimer();
}

void FreeMode::onStageTap() {
  // With the controls gone, the tap only brings them back; the care menu takes another one.
  fading_->isFadedOut() ? wakeControls() : queueMode<MenuMode>();
}

// What shows.

void FreeMode::showButtons() {
  bool isOpen = TutorialStatus::completeAll();
  btnCamera->setVisible(isOpen);
  btnMail->setVisible(isOpen);
  btnCert->setVisible(isOpen);
  // The certificate for finishing all the challenges takes their button away for good.
  bool hasGraduated = UserData::viewer()->certs.get(BeginnerChallengeHelper::AllDoneCertId);
  btnBegginer->setVisible(isOpen && !hasGraduated);
  btnScroll->setVisible(isOpen && ScreenResolutionUtil::enableScroll());
}

void FreeMode::showUnread(int count) {
  badge_->setVisible(count > 0);
  if (count > 0) badge_->setValue(count);
}

void FreeMode::makeWayFor(BeginnerNaviComponent& hint) {
  // A button that is hidden already must stay so, because the callback below would otherwise show
  // it when the hint goes.
  if (!removeBannerAdButton->visible()) return;
  removeBannerAdButton->setVisible(false);
  hint.sigGone.add(this, [this] { removeBannerAdButton->setVisible(true); });
}

void FreeMode::hintAtBeginnerChallenge() {
  // Meant for players who have worked but hardly begun the challenges: 3 stamps and 2 jobs
  // qualify, while 4 stamps or a single job don't.
  if (BeginnerChallengeHelper::stampedNum() >= 4 || jobsDone(*UserData::viewer()) < 2) return;
  // The flag is static and kept per player, so a newly made room doesn't repeat the hint. It is
  // set only when the conditions above are met.
  if (!std::exchange(*alreadyShowBeginnerChallenge, true)) {
    shareHintBeginnerChallenge->setVisible(true);
  }
}

/// Once in each room. It stays away after it has been used.
void FreeMode::addBanner() {
  // The reference remains after a touch has removed the banner from the stage, and this is what
  // keeps it from coming back.
  if (banner_) return;
  // Until the picture is there, the signal calls this method again. exitMode drops that
  // connection, but the next enterMode comes through here and renews it.
  if (!UiLoader::myRoomBanner()) {
    UiLoader::sigCompleteLoadMyRoomBanner.addOnce(this, &FreeMode::addBanner);
    // Asks at most once for each FreeMode, and not while a load is already running; in both cases
    // the signal above is enough.
    if (!std::exchange(askedForBanner_, true) && !UiLoader::isLoadingMyRoomBanner()) {
      UiLoader::preloadMyRoomBanner();
    }
    return;
  }
  const Ref<MyRoomBanner>& info = UiLoader::currentMyRoomBanner();
  if (!info->isNeedShow(GameClock::now())) return;
  banner_ = make<HomeBannerButton>(info, UiLoader::myRoomBanner()->clone());
  // Adding the margin undoes the camera button's shift to the edge. If a margin of 40 moved it
  // from 60 to 20, the sum is 60 again and the banner starts at 54. Without this, keepToEdge would
  // shift the banner a second time.
  double onBareStage = btnCamera->x() + ScreenResolutionUtil::sideMargin();
  banner_->setPosition(onBareStage - 6, btnCamera->y() + 82);
  ScreenResolutionUtil::keepToEdge(*banner_, -1);
  controls->addChildAt(banner_, 0);
}

// Moves the controls down by the height that the ad banner covers. The touch areas must be
// measured again after a move, but not while faded out: that would make invisible buttons
// touchable, and wakeControls measures them anyway.
void FreeMode::avoidAdBanner() {
  double offset = AdBannerManager::instance().topBannerOverlapHeight();
  if (controls->y() == offset) return;
  controls->setY(offset);
  if (!fading_->isFadedOut()) measureControls();
}

// Fading.

void FreeMode::wakeControls() {
  if (fading_->fadeIn()) {
    // The controls must be back in the tree before they are measured, since touch areas depend on
    // the place on the stage.
    addChild(controls.ref());
    measureControls();
    home()->kurageManager->show();
  }
  // Also when nothing had faded, so that every wake-up starts the waiting time again.
  listen();
}

void FreeMode::onFadeOut() {
  home()->kurageManager->hide();
  // The hint doesn't return with the controls, as only hintAtBeginnerChallenge shows it and its
  // flag is set by then.
  shareHintBeginnerChallenge->setVisible(false);
  for (TmButton* button : buttons()) button->removeTouchArea();
  if (banner_) banner_->removeTouchArea();
}

void FreeMode::measureControls() {
  for (TmButton* button : buttons()) button->refreshTouchArea();
  if (banner_) banner_->refreshTouchArea();
}
