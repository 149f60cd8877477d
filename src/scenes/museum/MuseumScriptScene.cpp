/*
 * Stages a story and leaves once it is over. `initialize` builds the hall, starts the script in it
 * and, when the scene becomes active, begins the report to the server. The report runs beside the
 * story and settles `reported_`; `onCompleteScript` waits for that before it pops the scene. A
 * replay settles it at once, so both kinds leave by the same path.
 */
#include "scenes/museum/MuseumScriptScene.h"

#include "async/Futures.h"
#include "model/player/UserData.h"
#include "scenes/room/TravelRoomContainer.h"
#include "script/ScriptRuntime.h"
#include "service/Services.h"
#include "service/museum/MuseumService.h"
#include "ui/dialog/TamveloDialog.h"
#include "util/waiting/HandleFutureUtil.h"
#include "zel/core/Director.h"
#include "zel/display/MovieClipObserver.h"

MuseumScriptScene::MuseumScriptScene(Params params) : params_(std::move(params)) {}

MuseumScriptScene::~MuseumScriptScene() = default;

void MuseumScriptScene::initialize() {
  // Must come first: `pomul()` reads the character out of `hall_`, and the sound observer is
  // attached to it just below.
  buildHall();
  addActor(clipObserver_ = make<MovieClipObserver>());
  addActor(pomul()->soundObserver = make<CharaSoundObserver>());
  addActor(scriptRuntime_ = make<ScriptRuntime>(this));
  scriptRuntime_->run(params_.script);
  scriptRuntime_->sigComplete.addOnce(this, &MuseumScriptScene::onCompleteScript);
  hall_->fadeOut(0, 0, 0, 0, 1);
  sigSceneActive.addOnce(this, [this] {
    constexpr int Tries = 3;
    params_.toReport ? void(reported_.wrap(report(Tries))) : reported_.complete();
  });
}

void MuseumScriptScene::finalize() {
  if (scriptRuntime_) scriptRuntime_->dispose();
  if (hall_) hall_->dispose();
}

void MuseumScriptScene::buildHall() {
  constexpr double Scale = LayoutConst::ROOM_OBJECT_SCALE;
  auto inRoomUnits = [](const Ref<Bitmap>& picture) {
    // Cancels the hall's own scale, so that the picture keeps its size on the screen. If `Scale`
    // were 0.5, a picture at 1 would be set to 2 and appear at 1 again.
    picture->setScale(picture->scaleX() / Scale);
    return picture;
  };
  hall_ = addChild(make<TravelRoomContainer>());
  hall_->setScale(Scale);
  hall_->noTab = true;
  hall_->addBitmapAsWallAndFloorSimply(inRoomUnits(params_.hall.bg));
  hall_->addChara(make<Chara>(params_.clothes, /*notPomul=*/false, UserData::viewer()), 200, 285);
  if (params_.hall.front) hall_->addFront(inRoomUnits(params_.hall.front));
}

Future<> MuseumScriptScene::report(int triesLeft) {
  const MuseumScript& story = *params_.toReport;
  // The materials are sent only for a story that asks for normal donations; for others the list is
  // empty.
  Future<> call = $museum()
                      .viewMuseumScript(story, story.needNormalDonation > 0 ? params_.materials
                                                                            : std::vector<int>())
                      .withoutValue();
  // Starting with 3, a failure leads to `report(2)` and then `report(1)`, whose error is passed
  // on. That makes three requests at most.
  return triesLeft > 1 ? call.recover(this, [=, this] { return report(triesLeft - 1); }) : call;
}

void MuseumScriptScene::onCompleteScript() {
  // The stage is black by now. A report that still arrives counts all the same.
  constexpr double Patience = 30;
  // A completer of its own, so that giving up doesn't touch `reported_`. Either the report or the
  // timeout settles it, and the 30 seconds count from the end of the script, not from the start of
  // the report.
  Completer<> wait;
  wait.wrap(reported_.future());
  Futures::delayed(Patience).then(
      this, [wait] { wait.completeError(Error(Error::Kind::Timeout, "the report")); });

  auto leave = [] { Director::popScene(); };
  // The player gets out either way; after a failure, once the alert has closed.
  HandleFutureUtil::syncNoTimeout(wait.future(), /*showLoadingIcon=*/true, /*showError=*/false)
      .then(this, leave, [=, this] {
        TamveloDialog::showAlert("エラー", "会話の終了に失敗しました").then(this, leave);
      });
}

Ref<RoomContainerBase> MuseumScriptScene::roomContainer() const {
  return hall_;
}

Ref<CharaSoundObserver> MuseumScriptScene::charaSoundObserver() const {
  // The script may have no target at the moment, and then there is no observer either.
  Ref<Chara> target = scriptRuntime_->targetSelector->target();
  return target ? target->soundObserver : nullptr;
}

Ref<Chara> MuseumScriptScene::pomul() const {
  return hall_->chara;
}
