/*
 * Puts a creature into the room and connects it with sounds, scripts, depth order and the gains
 * that show over it. Level changes and new certificates don't switch the mode themselves: they
 * wait in RoomModeQueue until monitorQueue finds the present mode willing, while scripts wait on
 * stackScript() for choiceWaitingOrIdleMode. runScript is the direct way and changes the mode at
 * once. A room may be without a creature, so what touches pomul_ checks for it or falls back to
 * its usual place.
 */
#include "scenes/room/CharaRoomScene.h"

#include "async/Tween.h"
#include "helper/ad/AdBannerManager.h"
#include "helper/player/OwnerDataLocator.h"
#include "helper/player/TutorialStatus.h"
#include "helper/player/UserDataStatusHelper.h"
#include "helper/reward/AchiveCertSignal.h"
#include "platform/text/Text.h"
#include "scenes/room/DailyMileStatusWindow.h"
#include "scenes/room/DecoItemsZOrderManager.h"
#include "scenes/room/IdleLoop.h"
#include "scenes/room/modes/LevelupMode.h"
#include "scenes/room/modes/ModeHolder.h"
#include "scenes/room/modes/RoomModeQueue.h"
#include "scenes/room/modes/ScriptMode.h"
#include "scenes/room/modes/ShowCertMode.h"
#include "script/ScriptRuntime.h"
#include "script/scripts/TutorialScripts.h"
#include "task/ShowCertTask.h"
#include "ui/GlobalTab.h"
#include "ui/gain/AddValue.h"
#include "ui/gain/GainClip.h"
#include "zel/core/Director.h"
#include "zel/display/Layouter.h"
#include "zel/display/MovieClipObserver.h"
#include "zel/screen/ScreenResolutionUtil.h"
#include "zel/ui/component/TmButton.h"

namespace {

constexpr QPointF PomulHome(249, 370 - LayoutConst::PC_HEADER_HEIGHT);  // in room units
constexpr double GainSeconds = 1.5;

Ref<Container> roomNotice(const char* id) {
  auto notice = Art::make(QStringLiteral("room/notices.svg#") + id);
  notice->setName(id);
  return notice;
}

}  // namespace

bool CharaRoomScene::globalTabEnabled() const {
  return !restrictTabEnable && !currentMode().as<ScriptMode>();
}

void CharaRoomScene::initialize() {
  RoomBaseScene::initialize();
  UserDataStatusHelper::alreayGotSpecialScripts->clear();
  addActor(scriptRuntime = make<ScriptRuntime>(this));
  addActor(clipObserver_ = make<MovieClipObserver>());
  addActor(charaSoundObserver_ = make<CharaSoundObserver>());
  // The sound observer has to exist by now, because addPomul hands it to the creature. The layers
  // are added afterwards and so lie over the room.
  createAndAddChara();
  uiLayer = addChild(make<Container>());
  uiLayer->setVisible(uiVisibility);
  sigChangeUiVisibility.add(this, [this](bool shown) { uiLayer->setVisible(shown); });
  fukidashiLayer = addChild(make<Container>());
  const Ref<UserData>& owner = OwnerDataLocator::get();
  charaSoundObserver_->ignore = owner && owner->isKuragepomul();
  // Comes last, since it needs the creature in its container.
  orderByDepth();
}

void CharaRoomScene::finalize() {
  // The manager was made with the room's container and the creature, so it goes before the base
  // class winds up the scene.
  if (auto depth = std::exchange(decoItemsZOrderManager, nullptr)) depth->dispose();
  RoomBaseScene::finalize();
  if (scriptRuntime) scriptRuntime->dispose();
}

void CharaRoomScene::createAndAddChara() {
  // Without clothes there is no creature, and pomul_ stays null.
  if (params()->clothes) addPomul(make<Chara>(params()->clothes, false, params()->userData));
}

void CharaRoomScene::addPomul(const Ref<Chara>& chara) {
  pomul_ = chara;
  pomul_->setName("chara");
  pomul_->soundObserver = charaSoundObserver_;
  roomContainer()->addChara(pomul_, PomulHome.x(), PomulHome.y());
  // Sent once the creature stands in the room, so listeners find it in place.
  sigLoadChara.dispatch();
}

void CharaRoomScene::orderByDepth() {
  auto container = roomContainer().as<CachedRoomContainer>();
  // Only a room with baked pictures has small objects to stack around the creature; in others the
  // manager stays null.
  if (!pomul_ || !container) return;
  decoItemsZOrderManager = make<DecoItemsZOrderManager>(container, pomul_);
  decoItemsZOrderManager->initializeDynamicForeground();
  // The order is worked out anew when a walk is over and in each frame in which the creature has
  // moved.
  for (Signal<>* moved : {&pomul_->sigCompleteMove, &pomul_->sigPositionChanged}) {
    moved->add(decoItemsZOrderManager.get(), &DecoItemsZOrderManager::updateDynamicForeground);
  }
}

void CharaRoomScene::onActive(const ClassInfo* previous) {
  RoomBaseScene::onActive(previous);
  if (pomul_) pomul_->resumeClip();
  // Added here and removed in onDeactive, so a room that isn't in front queues no certificates.
  AchiveCertSignal::instance().add(this, &CharaRoomScene::onAchieveCerts);
  // It may have come while another screen was in front, or after a restart of the game.
  if (*LevelupMode::changeValues && !currentMode().as<LevelupMode>()) {
    RoomModeQueue::push(ModeHolder::get<LevelupMode>());
  }
}

void CharaRoomScene::onDeactive(const ClassInfo* next) {
  RoomBaseScene::onDeactive(next);
  if (pomul_) pomul_->pauseClip();
  AchiveCertSignal::instance().remove(this, &CharaRoomScene::onAchieveCerts);
}

// Modes and scripts.

void CharaRoomScene::monitorQueue() {
  bool isOpen = !currentMode() || currentMode()->enableChangeQueuedMode();
  // Takes a single mode per call; the others keep their turn until the new one allows a change.
  if (isOpen && RoomModeQueue::hasElements()) changeMode(RoomModeQueue::shift());
}

Ref<RoomMode> CharaRoomScene::choiceWaitingOrIdleMode() {
  // Waiting scripts go before whatever the base class would choose.
  if (!stackScript().empty()) return ModeHolder::get<ScriptMode>();
  return RoomBaseScene::choiceWaitingOrIdleMode();
}

void CharaRoomScene::onAchieveCerts() {
  RoomModeQueue::push(ModeHolder::get<ShowCertMode>());
}

void CharaRoomScene::onUserDataChange(const Ref<ChangeValues>& changes, const Ref<UserData>&) {
  if (changes->level.isChanged()) {
    RoomModeQueue::push(ModeHolder::get<LevelupMode>());
    GlobalTab::instance().refreshEnabled();  // the stroke round opens with a level
    // Asks for level 2 or more rather than exactly 2, so a greeting that was missed gets another
    // chance at the next level.
    if (changes->level.current >= 2 && !TutorialStatus::completeKurageGreeting()) {
      stackScript().push_back(TutorialScripts::kurageGreeting06());
    }
  }
  // Any gain in cleanliness brings this script until the naming is completed. One change can add
  // both scripts, the greeting first.
  if (changes->clean.add > 0 && !TutorialStatus::completeNaming()) {
    stackScript().push_back(TutorialScripts::afterFirstBath05());
  }
}

void CharaRoomScene::runScript(const Ref<Script>& script) {
  stackScript().push_back(script);
  changeMode(ModeHolder::get<ScriptMode>());
}

void CharaRoomScene::setScriptTargetAction(const QString& action) {
  // The script may have no target at the moment; then the action is dropped.
  if (auto target = scriptRuntime->targetSelector->target()) target->setAction(action);
}

void CharaRoomScene::addSkipButton(std::function<void()> skipFunc, double lift) {
  // The button goes onto the scene in front, which need not be this one. If that isn't a room,
  // nothing changes and a former button stays.
  auto front = Director::runningScene().as<RoomBaseScene>();
  if (!front) return;
  removeSkipButton();
  skipButton_ = roomNotice("btnSkip").as<TmButton>();
  // Counted up from 570: a lift of 20 and a banner overlapping by 50 put it at y 500.
  skipButton_->setPosition(
      10, 570 - lift - AdBannerManager::instance().leftBottomBannerOverlapHeight());
  ScreenResolutionUtil::keepToEdge(*skipButton_, -0.5);
  skipButton_->sigTouch.add(skipButton_.get(), [skipFunc] { skipFunc(); });
  front->addChild(skipButton_);
}

void CharaRoomScene::removeSkipButton() {
  if (auto button = std::exchange(skipButton_, nullptr)) {
    button->removeFromParent();
    button->dispose();
  }
}

void CharaRoomScene::pauseCreature() {
  scriptRuntime->pause();
  // The idle loop is only paused if there is one; none is made for it.
  if (auto pastimes = kept<IdleLoop>()) pastimes->pause();
}

// Gains.

QPointF CharaRoomScene::getPomulGlobalPoint() const {
  // Without a creature the gains rise from where it would stand. The container's matrix then turns
  // room units into those of the scene, where the gains are added.
  QPointF feet = pomul_ ? QPointF(pomul_->x(), pomul_->y()) : PomulHome;
  return roomContainer()->matrix().map(feet);
}

Ref<Container> CharaRoomScene::showAbovePomul(const Ref<Container>& gain, double offsetY) {
  QPointF feet = getPomulGlobalPoint();
  // Feet at (400, 500) put the gain at (336, 260). A negative offsetY lifts it further.
  gain->setPosition(feet.x() - 64, feet.y() - 240 + offsetY);
  return addChild(gain);
}

// Unlike the other gains this one has a fixed place at the top, moved down by as much as a banner
// covers there, and is taken away and disposed of here when its time is up.
void CharaRoomScene::showAddHappyValue(int value) {
  auto gain =
      $(make<Container>()).y(AdBannerManager::instance().topBannerOverlapHeight()).addTo(this);
  $(roomNotice("text_happyup")).pos(196, 57).addTo(gain);
  $(GainClip::createHappy(value)).pos(197, 46).addTo(gain);
  delay(gain.get(), GainSeconds, [gain = gain.get()] {
    gain->removeFromParent();
    gain->dispose();
  });
}

void CharaRoomScene::showAddCleanValue(int value) {
  // Nothing shows for zero or less, whereas the tolmi, mile and money gains below show whatever
  // value they get.
  if (value > 0) showAbovePomul(make<AddCleanValue>(value));
}

void CharaRoomScene::showAddHungryValue(int value) {
  if (value > 0) showAbovePomul(make<AddHungryValue>(value));
}

void CharaRoomScene::showAddTolmiValue(int value, bool showNadeBonus, double offsetY) {
  auto gain = showAbovePomul(make<AddTolmiValue>(value), offsetY);
  if (!showNadeBonus) return;
  // The bonus is a child of the gain, so it moves and goes with it, and its place is relative to
  // it.
  auto bonus = $(roomNotice("text_nadebonus_get")).pos(-116, -50).addTo(gain);
  bonus->find("text_2bai")->setVisible(OwnerDataLocator::isFriend());
}

void CharaRoomScene::showAddMileValue(int value, bool showNadeBonus) {
  auto gain = showAbovePomul(make<AddMileValue>(value));
  if (showNadeBonus) $(roomNotice("text_nade_mile_bonus_get")).pos(-186, -50).addTo(gain);
}

void CharaRoomScene::showAddKMoneyValue(int value) {
  showAbovePomul(make<AddKmoneyValue>(value));
}

void CharaRoomScene::showDecFatigue(int value) {
  auto change = addChild(roomNotice("fatigue_change_value"));
  // The number goes in before the width is read below, since the text can change the width that
  // centres the picture over the creature.
  change->find<Text>("tfValue")->setText(QString::number(value));
  QPointF feet = getPomulGlobalPoint();
  change->setPosition(feet.x() - change->width() / 2, feet.y() - 310);
  // Rises by 48 while it shows, from 190 to 142 for feet at 500, and is removed at the end.
  Tween::to(change.get(), GainSeconds, {.y = change->y() - 48})
      ->done()
      .then(change.get(), &Node::removeFromParent);
}

void CharaRoomScene::showDailyMileStatusWindow() {
  // A window that is still open goes first, so there is one at most. The new one lies in uiLayer
  // and hides along with it.
  hideDailyMileStatusWindow();
  dailyMileWin_ = uiLayer->addChild(make<DailyMileStatusWindow>());
}

void CharaRoomScene::refreshDailyMileStatusWindow() {
  if (dailyMileWin_) dailyMileWin_->refresh();
}

void CharaRoomScene::hideDailyMileStatusWindow() {
  // The member is emptied before the window hides, so a refresh in the meantime doesn't reach a
  // window on its way out.
  if (auto window = std::exchange(dailyMileWin_, nullptr)) window->hide();
}

void CharaRoomScene::captureWings() {
  // Transparent while the base class takes its picture, so the window doesn't get into it.
  // Afterwards it is fully opaque, whatever it was before.
  if (dailyMileWin_) dailyMileWin_->setAlpha(0);
  RoomBaseScene::captureWings();
  if (dailyMileWin_) dailyMileWin_->setAlpha(1);
}
