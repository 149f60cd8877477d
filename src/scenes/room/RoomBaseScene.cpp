/*
 * Builds the furnished room, starts its music and then steps through modes. The first one is
 * chosen when the scene first comes to the front; from then on exitCurrentMode picks a successor
 * and changeMode makes the switch. Gaining and losing the front resume and pause the present mode,
 * and isModeActive_ keeps these two in pairs. Once finalize has set hasEnded_, no further mode is
 * entered.
 */
#include "scenes/room/RoomBaseScene.h"

#include <QJsonDocument>
#include <QJsonObject>

#include "async/Tween.h"
#include "helper/party/ReplayGuard.h"
#include "model/ClientConfig.h"
#include "model/DebugConfig.h"
#include "model/player/UserData.h"
#include "platform/base/Guard.h"
#include "platform/stage/Stage.h"
#include "scenes/room/CachedRoomContainer.h"
#include "scenes/room/FpsChecker.h"
#include "scenes/room/Helper.h"
#include "scenes/room/RoomBgmLocator.h"
#include "scenes/room/modes/ModeHolder.h"
#include "scenes/room/modes/PopupMode.h"
#include "scenes/room/modes/RoomModeQueue.h"
#include "ui/popup/PopupManager.h"
#include "ui/toast/Toast.h"
#include "zel/core/Director.h"
#include "zel/core/Priority.h"
#include "zel/sound/XSoundManager.h"
#include "zel/ui/touch/TouchManager.h"

// Steps the room's look at the queue as an actor of its own, so that it can be put to sleep apart
// from the room. The pointer is plain, since the room holds this actor and a Ref back would keep
// both alive.
class RoomBaseScene::ModeChangeMonitor : public InvisibleActor {
 public:
  explicit ModeChangeMonitor(RoomBaseScene* room) : room_(room) {
    setPriority(Priority::ROOM_MODE_MONITOR);
  }
  void update(double) override { room_->monitorQueue(); }

 private:
  RoomBaseScene* room_;  // which steps it
};

void RoomBaseScene::setUp() {
  Scene::setUp();
  Helper::slot() = this;
}

void RoomBaseScene::initialize() {
  // A room that this one covers is still using its modes.
  auto isRoom = [](const Ref<Scene>& scene) { return bool(scene.as<RoomBaseScene>()); };
  if (std::ranges::any_of(Director::stackScenes(), isRoom)) ModeHolder::reset();

  monitor = make<ModeChangeMonitor>(this);
  addActor(monitor);
  roomContainer_ = createRoomContainer();
  watchFrameRate();
  sigSceneActive.add(this, &RoomBaseScene::onActive);
  sigSceneDeactive.add(this, &RoomBaseScene::onDeactive);
  XSoundManager::playBgm(RoomBgmLocator::bgm());
  sigSceneActive.addOnce(this, [this] { changeMode(choiceFirstHomeMode()); });
  if (DebugConfig::recordingMode()) listenForRecordingKey();
}

void RoomBaseScene::finalize() {
  // Set before exitMode, so that a mode that asks for a successor while it is being left gets
  // none: changeMode and exitCurrentMode both return at once.
  hasEnded_ = true;
  TouchManager::enableStageTouchSignal = true;
  sigChangeUiVisibility.removeAll();
  if (currentMode_) Guard::run("room mode", [this] { currentMode_->exitMode(); });
  ModeHolder::reset();
  if (roomContainer_) roomContainer_->dispose();
  if (Helper::slot().get() == this) Helper::slot() = {};
}

Equipments RoomBaseScene::equipments() const {
  return UserData::viewer()->equipments;
}

Ref<RoomContainerBase> RoomBaseScene::createRoomContainer() {
  auto container = addChild(make<CachedRoomContainer>());
  container->setScale(LayoutConst::ROOM_OBJECT_SCALE);
  container->furnish(*params(), equipments());
  return container;
}

// Needs roomContainer_, so it comes after createRoomContainer. Always off halts the furniture at
// once, auto stop waits for the first sigLatency, and with other settings nothing is watched.
void RoomBaseScene::watchFrameRate() {
  const QString& setting = ClientConfig::instance().animation;
  if (setting == ClientConfig::ANIMATION_ALLWAYS_OFF) roomContainer_->stopAnimation();
  if (setting != ClientConfig::ANIMATION_AUTO_STOP) return;
  auto fpsChecker = make<FpsChecker>();
  fpsChecker->sigLatency.addOnce(this, [this, checker = fpsChecker.get()] {
    roomContainer_->stopAnimation();
    Toast::show("動作が重いため、アニメを停止しました", 1);
    removeActor(checker);
  });
  addActor(fpsChecker);
}

void RoomBaseScene::scrollBack() {
  constexpr double Speed = 120;
  // Two tweens must not pull at the same x, so the earlier one is stopped even if the room is
  // already back at 0. The time grows with the way: 60 units take 60 / 120 = 0.5, and 240 take 2.
  if (auto earlier = std::exchange(scrollBack_, nullptr)) earlier->stop();
  double distance = std::abs(roomContainer()->x());
  if (distance == 0) return;
  scrollBack_ = Tween::to(roomContainer().get(), distance / Speed, {.x = 0}, Ease::QuadOut);
}

void RoomBaseScene::listenForRecordingKey() {
  Stage::get().sigKeyDown.add(this, [this](KeyEvent& event) {
    if (event.key != Qt::Key_S || !isActive()) return;
    defaultUiVisiblity = uiVisibility = !uiVisibility;
    sigChangeUiVisibility.dispatch(uiVisibility);
  });
}

void RoomBaseScene::onActive(const ClassInfo*) {
  Helper::slot() = this;
  // Taken off the record kept in viewer_, since UserData::viewer() may by now give another one.
  // Removing before adding also keeps the handler from being there twice.
  if (viewer_) viewer_->sigChangeValues.remove(this, &RoomBaseScene::onUserDataChange);
  viewer_ = UserData::viewer();
  viewer_->sigChangeValues.add(this, &RoomBaseScene::onUserDataChange);
  if (currentMode_ && !std::exchange(isModeActive_, true)) currentMode_->resume();
}

void RoomBaseScene::onDeactive(const ClassInfo*) {
  if (viewer_) viewer_->sigChangeValues.remove(this, &RoomBaseScene::onUserDataChange);
  pauseMode();
}

void RoomBaseScene::pauseMode() {
  if (currentMode_ && std::exchange(isModeActive_, false)) currentMode_->pause();
}

void RoomBaseScene::changeMode(const Ref<RoomMode>& mode) {
  if (hasEnded_) return;
  // Held here, since either may be replaced from inside its own call.
  Ref<RoomMode> next = mode;
  if (Ref<RoomMode> previous = currentMode_) {
    if (auto view = previous.as<Node>()) view->removeFromParent();
    previous->exitMode();
  }
  currentMode_ = next;
  // Comes before enterMode, so that the mode already knows its room there. A null mode is not
  // allowed.
  next->room_ = this;
  next->enterMode();

  if (auto view = currentMode_.as<Node>()) (uiLayer ? *uiLayer : *this).addChild(view);
  modeHistories_.append(currentMode_->asObject().className());
  if (modeHistories_.size() > 10) modeHistories_.removeFirst();
  if (currentMode_ != next) return;  // it has ended itself, and that change has seen to the rest
  isModeActive_ = true;
  // One that begins under another scene must not take the taps that are meant for that.
  if (!isActive()) pauseMode();
}

void RoomBaseScene::exitCurrentMode() {
  if (hasEnded_) return;
  // Cleared first, so that pauseMode leaves the ended mode alone if the scene loses the front
  // before the next one is in.
  isModeActive_ = false;
  changeMode(getNextMode());
}

Ref<RoomMode> RoomBaseScene::getNextMode() {
  return RoomModeQueue::hasElements() ? RoomModeQueue::shift() : choiceWaitingOrIdleMode();
}

Ref<RoomMode> RoomBaseScene::choiceWaitingOrIdleMode() {
  // A replay ends with its talk, and a popup would come to lie over another screen.
  if (PopupManager::isNeedShow() && !ReplayGuard::isRunning()) return ModeHolder::get<PopupMode>();
  return idleMode();
}

Ref<RoomMode> RoomBaseScene::idleMode() {
  throw std::logic_error("サブクラスで実装してください");
}

void RoomBaseScene::captureWings() {
  auto mode = currentMode_.as<Node>();
  bool isShown = mode && mode->visible();
  // Only a mode that is showing is hidden and shown again; one that was already hidden stays so.
  if (isShown) mode->setVisible(false);
  Director::captureWings();
  if (isShown) mode->setVisible(true);
}

QString RoomBaseScene::sceneInfo() const {
  QByteArray worn =
      QJsonDocument(Json::write(equipments()).toObject()).toJson(QJsonDocument::Compact);
  return "modeHistory=" + modeHistories_.join(" -> ") + "  " + worn + "  ";
}
