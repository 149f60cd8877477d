/*
 * Shows the saved party room and slides in a panel with its score. initialize() takes the room
 * status once, and the panel, the guest list, the score details and the shared message all work
 * from that same object. The buttons lead on to the other scenes, while taking a picture hides
 * buttons and panel together and brings them back when the task ends. The panel waits below and
 * hidden until the scene becomes active.
 */
#include "scenes/valentine/room/ValentinePartyRoomTopScene.h"

#include "async/Tween.h"
#include "helper/valentine/ValentineUtil.h"
#include "model/player/UserData.h"
#include "scenes/room/modes/BlankMode.h"
#include "scenes/valentine/ValentineTopScene.h"
#include "scenes/valentine/guests/GuestCandidateListScene.h"
#include "scenes/valentine/level/ValentineLevelView.h"
#include "scenes/valentine/room/ValentinePartyRoomScoreDetailScene.h"
#include "scenes/valentine/room/ValentineScorePanel.h"
#include "task/ScreenShotTask.h"
#include "util/TransitSceneUtil.h"
#include "zel/core/Director.h"
#include "zel/ui/touch/TouchGuard.h"

class ValentinePartyRoomTopSceneView : public ViewOf<ValentinePartyRoomTopSceneView> {
 public:
  static constexpr auto File = "valentine/room.svg";
  Part<Container> level{this, "level"};
  Part<TmButton> btnClose{this, "btnClose"}, btnEditRoom{this, "btnEditRoom"},
      btnGuest{this, "btnGuest"}, btnCamera{this, "btnCamera"};
};

namespace {
constexpr double ScorePanelY = 138;
}

ValentinePartyRoomTopScene::ValentinePartyRoomTopScene() = default;
ValentinePartyRoomTopScene::~ValentinePartyRoomTopScene() = default;

QString ValentinePartyRoomTopScene::shareMessage(const QString& userName,
                                                 const V2018RoomStatus& status) {
  // With 50 valentine points and one strongest parameter, key K and value 30, the points read
  // "バレンタインらしさ50点、K30点"; the user's name goes in front and "です。" ends the sentence.
  QString points = "バレンタインらしさ" + QString::number(status.valentinePoint()) + "点";
  for (const ItemParameter& parameter : ValentineUtil::strongestParameters(status)) {
    points += "、" + parameter.key + QString::number(parameter.value) + "点";
  }
  return userName + "のパーティールームは、" + points + "です。";
}

Equipments ValentinePartyRoomTopScene::equipments() const {
  return ValentineUtil::partyRoomEquipments();
}

Ref<RoomMode> ValentinePartyRoomTopScene::choiceFirstHomeMode() {
  return make<BlankMode>();
}

void ValentinePartyRoomTopScene::initialize() {
  RoomBaseScene::initialize();
  roomStatus_ = ValentineUtil::partyRoomStatus();
  scorePanel_ = addChild(make<ValentineScorePanel>());
  scorePanel_->fill(*roomStatus_);
  scorePanel_->setPosition(178, 650);
  scorePanel_->setVisible(false);  // tall screens reach below the stage
  view_ = addChild(make<ValentinePartyRoomTopSceneView>());
  ValentineUtil::refreshValentineLevelView(*view_->level->addChild(make<ValentineLevelView>()));
  // The signal comes again when the scene returns from one it has pushed, so slidePanelIn() has to
  // bear repeated calls.
  sigSceneActive.add(this, [this] { delay(this, 0.5, &ValentinePartyRoomTopScene::slidePanelIn); });

  view_->btnClose->sigTouch.add(this, [] {
    if (*fromAirPort) return TransitSceneUtil::transitAirportScene();
    Director::replaceScene(classOf<ValentineTopScene>());
  });
  view_->btnEditRoom->sigTouch.add(
      this, [] { TransitSceneUtil::transitLayoutValentinePartyRoomScene(); });
  view_->btnGuest->sigTouch.add(
      this, [this] { Director::pushScene(make<GuestCandidateListScene>(roomStatus_)); });
  view_->btnCamera->sigTouch.add(this, &ValentinePartyRoomTopScene::takePicture);
  scorePanel_->btnDetail->sigTouch.add(
      this, [this] { Director::pushScene(make<ValentinePartyRoomScoreDetailScene>(roomStatus_)); });
}

void ValentinePartyRoomTopScene::slidePanelIn() {
  // The panel starts at y 650 and ends at exactly 138, so once it has arrived a later activation
  // leaves it alone.
  if (scorePanel_->y() == ScorePanelY) return;
  // The camera button stands for all the controls here: if a picture is being taken, the panel
  // stays hidden too, and setControlsVisible(true) shows it afterwards.
  scorePanel_->setVisible(view_->btnCamera->visible());
  // The button takes no touches while it moves. Its area is set again at the end of the slide,
  // unless the scene is inactive or the panel hidden by then; takePicture() renews it for itself.
  scorePanel_->btnDetail->removeTouchArea();
  Tween::to(scorePanel_.get(), 1, {.y = ScorePanelY}, Ease::CubicOut)->done().then(this, [this] {
    if (isActive() && scorePanel_->visible()) scorePanel_->btnDetail->refreshTouchArea();
  });
}

void ValentinePartyRoomTopScene::takePicture() {
  TouchGuard::of(this).enableStageTouchSignal(false);
  setControlsVisible(false);
  auto end = [this] {
    TouchGuard::of(this).release();
    setControlsVisible(true);
    scorePanel_->btnDetail->refreshTouchArea();
  };
  // The same function is given for success and for failure, so a failed picture also releases the
  // touch guard and brings the controls back.
  make<ScreenShotTask>(Ref(this), shareMessage(UserData::viewer()->userName, *roomStatus_))
      ->start()
      .then(this, end, end);
}

void ValentinePartyRoomTopScene::setControlsVisible(bool visible) {
  for (TmButton* button : {view_->btnCamera.get(), view_->btnClose.get(), view_->btnEditRoom.get(),
                           view_->btnGuest.get()}) {
    button->setVisible(visible);
  }
  scorePanel_->setVisible(visible);
}
