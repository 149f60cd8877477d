/*
 * Draws the game into a picture, then shows that picture in a view whose buttons save it, share
 * it, enter it in the contest or end the task. Sharing and the contest push a scene with the same
 * picture and leave the view in place, so the player can go on with it afterwards. `picture_` and
 * `view_` live from `run` to `close`.
 */
#include "task/ScreenShotTask.h"

#include <QDir>

#include "model/AppVersion.h"
#include "platform/display/Pixels.h"
#include "platform/files/Files.h"
#include "platform/time/Clock.h"
#include "quorbi/QuorbiWebUrl.h"
#include "scenes/anniv10th/Anniv10thUtil.h"
#include "scenes/contest/InputPhotoScene.h"
#include "scenes/contest/RoomContestHelper.h"
#include "scenes/etc/share/ShareScene.h"
#include "scenes/home/MyRoomScene.h"
#include "task/ScreenShotModeView.h"
#include "ui/toast/Toast.h"
#include "zel/core/Director.h"
#include "zel/core/GamePhoto.h"
#include "zel/screen/ScreenResolutionUtil.h"
#include "zel/util/CameraRollUtil.h"
#include "zel/util/OsUtil.h"

namespace {

bool isInHomeRoom() {
  Ref<Scene> scene = Director::runningScene();
  return bool(scene.as<MyRoomScene>());
}

void saveForDevelopers(const Pixels& picture) {
  File file = Files::documents(QString::number(Clock::epochMs()) + ".png");
  if (!file.write(picture.toPng())) return Toast::show("画像を保存に失敗しました", 1.5);
  Toast::show("saved " + QDir::toNativeSeparators(file.path()), 5);
}

}  // namespace

void ScreenShotTask::run(const Value&) {
  capture();
  // The contest button needs both a running contest and the home room as the running scene.
  view_ = make<ScreenShotModeView>(picture_, RoomContestHelper::isInPeriod() && isInHomeRoom());
  scene_->addChild(view_);

  auto onTouch = [this](TmButton& button, void (ScreenShotTask::*action)()) {
    button.sigTouch.add(this, [this, action] {
      // Holds for the close button too: `close` would empty `view_`, which the callback in `save`
      // still reads.
      if (!isSaving_) (this->*action)();
    });
  };
  onTouch(*view_->btnSave, &ScreenShotTask::save);
  onTouch(*view_->btnSaveShort, &ScreenShotTask::save);
  onTouch(*view_->btnShare, &ScreenShotTask::share);
  onTouch(*view_->btnShareShort, &ScreenShotTask::share);
  onTouch(*view_->btnContest, &ScreenShotTask::enterContest);
  onTouch(*view_->closeBtn, &ScreenShotTask::close);
}

void ScreenShotTask::capture() {
  // Hook, signal, drawing, signal, hook: what was changed last before the picture can be restored
  // first after it.
  if (beforeCaptureFunc) beforeCaptureFunc();
  sigBeforeCapture.dispatch();

  QRectF main = ScreenResolutionUtil::getMainScreenRect();
  double width = std::clamp(main.width(), LayoutConst::MAIN_SCREEN_WIDTH,
                            LayoutConst::MAX_SCREEN_WIDTH - LayoutConst::GLOBAL_TAB_WIDTH);
  // Filled with opaque white, which stays wherever nothing is drawn.
  picture_ = make<Pixels>(qRound(width), qRound(LayoutConst::SCREEN_HEIGHT), 0xFFFFFFFF);
  // When the main area starts at -40, the drawing moves right by 40 so that its left margin gets
  // into the picture. A positive start moves nothing.
  GamePhoto::draw(*picture_, Matrix::translation(-std::min(main.x(), 0.), 0));
  sigAfterCapture.dispatch();
  if (afterCaptureFunc) afterCaptureFunc();
}

void ScreenShotTask::save() {
  // Goes round the camera roll, so neither `isSaving_` nor the buttons change.
  if (AppVersion::isDevelpment() && OsUtil::isEmulator()) return saveForDevelopers(*picture_);
  isSaving_ = true;
  // Success disables both save buttons, of which the view shows one. A failure leaves them enabled
  // for another try, and either way touches count again.
  auto over = [this](bool isSaved) {
    isSaving_ = false;
    // One photo is enough.
    for (TmButton* button : {view_->btnSave.get(), view_->btnSaveShort.get()}) {
      button->setEnabled(!isSaved);
    }
  };
  CameraRollUtil::save(picture_).then(this, [over] { over(true); }, [over] { over(false); });
}

void ScreenShotTask::share() {
  QString message = shareMessage_ + " " + QuorbiWebUrl::USER_ROOM() + " #ぽむるてきろ";
  if (Anniv10thUtil::isDuring()) message += " #祝ぽむるてきろ10周年";
  Director::pushScene(classOf<ShareScene>(),
                      ValueMap{{"message", message},
                               {"bitmap_data", picture_},
                               {"imgShare", true},
                               {"twitterAdditionalText", twitterAdditionalText_}});
}

void ScreenShotTask::enterContest() {
  Director::pushScene(classOf<InputPhotoScene>(), ValueMap{{"bitmap_data", picture_}});
}

void ScreenShotTask::close() {
  // The local reference keeps the view until the end. `complete` may let go of the task, so
  // nothing after it uses a member.
  auto view = std::exchange(view_, nullptr);
  view->removeFromParent();
  picture_ = nullptr;
  complete();
  view->dispose();
}
