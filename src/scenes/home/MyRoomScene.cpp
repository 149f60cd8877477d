/*
 * Runs the player's own room: it builds the header, the jellyfish and the idle loop around the
 * base scene, and fits them to each mode in changeMode(). When the server's record has been taken
 * anew, a signal notes whether it looks different, and catchUp() decides at rest whether to begin
 * a new day, enter the room again or stay. The refresh methods at the end are called to bring the
 * header's meters and counters up to date.
 */
#include "scenes/home/MyRoomScene.h"

#include "async/Futures.h"
#include "helper/ad/AdBannerManager.h"
#include "helper/player/ExplainStatus.h"
#include "helper/player/OwnerDataLocator.h"
#include "helper/player/TutorialStatus.h"
#include "helper/system/GameStart.h"
#include "helper/system/ReinitializeHelper.h"
#include "model/DebugConfig.h"
#include "model/Master.h"
#include "platform/stage/Stage.h"
#include "scenes/home/FreeMode.h"
#include "scenes/home/HeldBackPay.h"
#include "scenes/room/IdleLoop.h"
#include "scenes/room/modes/ModeHolder.h"
#include "scenes/room/modes/RoomModeQueue.h"
#include "script/scripts/WaitAnimeScripts.h"
#include "service/UserDataService.h"
#include "service/social/FriendHelper.h"
#include "service/social/MessageChecker.h"
#include "service/social/NoFriendMemberHelper.h"
#include "ui/guide/BeginnerNavi.h"
#include "ui/guide/BeginnerNaviComponent.h"
#include "ui/guide/TutorialFingerRight.h"
#include "util/Development.h"
#include "util/TransitSceneUtil.h"
#include "zel/core/Director.h"

namespace {

/// A newcomer's other device has led up to a talk, which plays on arriving. Whatever he does here
/// leads to it by itself, before the room is at rest.
bool isOwedTalk() {
  // Queued modes still have their turn, so the room isn't at rest yet.
  if (RoomModeQueue::hasElements()) return false;
  TutorialStep due = TutorialStatus::due();
  return due == TutorialStep::Naming || due == TutorialStep::KurageGreeting ||
         due == TutorialStep::AfterFirstWork;
}

}  // namespace

MyRoomScene::MyRoomScene() = default;
MyRoomScene::~MyRoomScene() = default;

void MyRoomScene::initialize() {
  OwnerDataLocator::set(nullptr);
  $userData().sigCatchUp.add(this, [this](bool looksOtherwise) {
    // Added up and not overwritten: a later catch-up that finds no difference mustn't wipe out an
    // earlier one.
    isOutdated_ |= looksOtherwise;
    // In other modes only the flag is kept, as going home at once would cut them off.
    if (currentMode().as<FreeMode>()) Futures::later().then(this, &MyRoomScene::catchUp);
  });
  // Made ahead of the banner signals, because avoidBanner() uses it without a check. It stays
  // hidden until the first mode has its say.
  header = make<ViewerInfoHeader>();
  header->setVisible(false);
  avoidBanner();
  AdBannerManager::instance().sigShowBottomBanner.add(this, &MyRoomScene::avoidBanner);
  AdBannerManager::instance().sigHideBottomBanner.add(this, &MyRoomScene::avoidBanner);
  MessageChecker::instance().start();

  CharaRoomScene::initialize();
  uiLayer->addChild(header);
  idleLoop = keep(make<IdleLoop>(this, &WaitAnimeScripts::load));
  if (ExplainStatus::needTekipomulTutorial()) {
    finger_ = make<TutorialFingerRight>();
    finger_->setName("TutorialFingerRight");
  }
  // Under the buttons and balloons, so that none takes a tap or hides what the creature says.
  kurageManager = addChildAt(
      make<MiniKurageManager>(/*isMyRoom=*/true, Master::getCurrentVideoRewardKmoneyAmount()),
      indexOf(uiLayer.get()));

  // For the screens that come next.
  NoFriendMemberHelper::getUsers();
  if (!FriendHelper::isCached()) FriendHelper::getFriends();
  Futures::later().then(this, [this] {
    // By then the player may have left the room again.
    if (isActive()) captureWings();
  });
  if (DebugConfig::recordingMode()) listenForFilmingKeys();
  if (Development::current()) addDevelopersAids();
}

void MyRoomScene::finalize() {
  CharaRoomScene::finalize();
  // Lets go of pay whose script was cut short by leaving.
  HeldBackPay::release();
  // Still null if the scene ends before initialize() has made it.
  if (header) header->dispose();
}

void MyRoomScene::onActive(const ClassInfo* previous) {
  CharaRoomScene::onActive(previous);
  if (finger_) finger_->pointAtFriends();
}

void MyRoomScene::onDeactive(const ClassInfo* next) {
  CharaRoomScene::onDeactive(next);
  removeFingers();
}

/// A script may have put one of its own there.
void MyRoomScene::removeFingers() {
  // Searched by name on the Director's top layer, which doesn't go with this scene, and repeated
  // until none is found, since there may be more than the one in `finger_`.
  while (auto finger = Director::topLayerSprite()->find("TutorialFingerRight")) {
    finger->removeFromParent();
  }
}

void MyRoomScene::avoidBanner() {
  header->setY(AdBannerManager::instance().topBannerOverlapHeight());
}

Ref<RoomMode> MyRoomScene::idleMode() {
  return ModeHolder::get<FreeMode>();
}

// Header, jellyfish and hints are set before the base class changes the mode. `header` and
// `kurageManager` are used unchecked, so initialize() must have made both by the first call.
void MyRoomScene::changeMode(const Ref<RoomMode>& mode) {
  header->setVisible(mode->headerVisible());
  mode->miniKurageVisible() ? kurageManager->show() : kurageManager->hide();
  if (finger_) finger_->setVisible(bool(mode.as<FreeMode>()));  // else it lies over windows
  if (!mode.as<FreeMode>()) BeginnerNavi::hide(*this);
  CharaRoomScene::changeMode(mode);
}

void MyRoomScene::showBeginnerNavi(bool forced) {
  // A forced call sets the flag as well, so a plain one after it shows nothing.
  if (std::exchange(alreadyShowBeginnerNavi_, true) && !forced) return;
  Futures::later().then(this, [this] {
    BeginnerNavi::show(this);
    // Looked up after the call, as show() may have put up no hint; then there is nothing to make
    // way for.
    if (auto hint = childByName("beginnerNavi").as<BeginnerNaviComponent>()) {
      ModeHolder::get<FreeMode>()->makeWayFor(*hint);
    }
  });
}

// A queued mode holds back the new day and the owed talk, but not the way home when the record is
// out of date. If both a new day and an outdated record apply, the new day wins, as it starts the
// game over anyway.
void MyRoomScene::catchUp() {
  if (!isActive()) return;
  // By the record's date, since the server that has just sent it lets the game start.
  if (!RoomModeQueue::hasElements() && GameStart::isBefore(UserData::viewer()->getDate)) {
    Futures::later().then(this, &ReinitializeHelper::beginDay);
  } else if (isOutdated_ || isOwedTalk()) {
    TransitSceneUtil::transitHome();
  }
}

void MyRoomScene::addDevelopersAids() {
  if (DebugConfig::rapidPlay() || DebugConfig::isTestPlay) {
    sigSceneActive.addOnce(this, [] { Development::current()->lookAfterPomul(); });
  }
  Stage::get().sigKeyDown.add(this, [this](KeyEvent& event) {
    // Finer steps for filming: 1 for each key event in place of 6.
    double step = DebugConfig::recordingMode() ? 1 : 6;
    if (!isActive()) return;
    // The room moves against the arrow, so that the view seems to move with it.
    if (event.key == Qt::Key_Left) roomContainer()->setX(roomContainer()->x() + step);
    if (event.key == Qt::Key_Right) roomContainer()->setX(roomContainer()->x() - step);
  });
}

/// H hides and shows the creature.
void MyRoomScene::listenForFilmingKeys() {
  Stage::get().sigKeyDown.add(this, [this](KeyEvent& event) {
    if (!isActive()) return;
    if (event.key == Qt::Key_H) pomul()->setVisible(!pomul()->visible());
  });
}

// The header.

void MyRoomScene::refreshHungry(int add) {
  header->header->meterFood->refresh(true);
  showAddHungryValue(add);
}

void MyRoomScene::refreshClean(int add) {
  header->header->meterBath->refresh(true);
  showAddCleanValue(add);
}

void MyRoomScene::refreshFatigue(int add) {
  header->header->meterTired->refresh(true);
  showDecFatigue(add);
}

void MyRoomScene::refreshHappy(int add) {
  // Unlike the three meters above, this one is refreshed by a call of its own.
  header->header->meterHappy->forcedIncreaseRefresh(true);
  showAddHappyValue(add);
}

void MyRoomScene::refreshTolmi(int add) {
  refreshTolmiCounter();
  showAddTolmiValue(add);
}

void MyRoomScene::refreshFatigueWithCurValue(int current) {
  // The value must be set first, since refresh() moves the meter to what it has noted.
  header->header->meterTired->setValue(current);
  header->header->meterTired->refresh(true);
}

void MyRoomScene::refreshTolmiCounter() {
  header->header->ctfTolmi->refresh();
}

void MyRoomScene::refreshMile() {
  // Takes the value straight from the record, so the record must be up to date before the call.
  header->header->ctfMile->setValue(UserData::viewer()->mile);
}

void MyRoomScene::refreshFriendPoint() {
  header->header->ctfFriendPoint->setValue(UserData::viewer()->friendPoint);
}
