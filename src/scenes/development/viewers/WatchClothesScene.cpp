/*
 * Loads one clothes file and, if it holds a creature's clip, puts it on the stage as a Chara whose
 * actions the cursors step through. initialize shows the loading icon and starts the load; the
 * futures then check the content, hide the icon on success and failure alike, and end in show or
 * in an alert. The pose buttons are connected only in show, so they can't reach a creature that
 * isn't there yet.
 */
#include "scenes/development/viewers/WatchClothesScene.h"

#include "async/Futures.h"
#include "platform/art/View.h"
#include "platform/base/App.h"
#include "platform/clip/Clip.h"
#include "platform/clip/Loader.h"
#include "platform/text/Text.h"
#include "scenes/room/Chara.h"
#include "service/LoaderService.h"
#include "service/Services.h"
#include "ui/dialog/TamveloDialog.h"
#include "util/FutureCreator.h"
#include "zel/core/Director.h"
#include "zel/display/LoadingIconWithDark.h"
#include "zel/ui/component/TmButton.h"
#include "zel/util/ColorTransformUtil.h"

// The strings are the ids of parts in the drawing, so a part has to be renamed in both places.
class WatchClothesSceneView : public ViewOf<WatchClothesSceneView> {
 public:
  static constexpr auto File = "development/watch_clothes.svg";

  Part<Node> bg{this, "bg"};
  Part<Text> tfPage{this, "tfPage"};
  Part<TmButton> btnClose{this, "btnClose"}, cursorLeft{this, "cursorLeft"},
      cursorRight{this, "cursorRight"}, btnSwitchFill{this, "btnSwitchFill"},
      btnCheck{this, "btnCheck"};
};

WatchClothesScene::WatchClothesScene(QString file) : file_(std::move(file)) {}

WatchClothesScene::~WatchClothesScene() = default;

void WatchClothesScene::initialize() {
  view_ = addChild(make<WatchClothesSceneView>());
  view_->btnClose->sigTouch.addOnce(this, [] { Director::popScene(); });
  view_->btnSwitchFill->sigTouch.add(this, [this] {
    isDark_ = !isDark_;
    // Switches between half and full brightness on the background alone; the creature keeps its
    // colours.
    view_->bg->setColors(ColorTransformUtil::createBrightnessTransform(isDark_ ? 0.5 : 1));
  });
  LoadingIconWithDark::show();
  // A folder fails without a load, but as a future, so it takes the same way through the hiding of
  // the icon to the alert.
  auto loading = file_.endsWith(u'/')
                     ? Futures::error<Ref<Loader>>(Error(file_ + " はフォルダです。"))
                     : FutureCreator::loader($loader().createLoaderByFile(file_, "clothes"));
  // A file can load well and still be of no use here, so a missing creature's clip turns success
  // into an error before show runs. The check and the hiding are tied to the app, because the
  // loading icon must go away even when this scene closes first.
  loading
      .chain(app(),
             [](const Ref<Loader>& loader) -> Result<Ref<Loader>> {
               if (Chara::clipOf(loader->content())) return loader;
               return Error(Error::Kind::Data, "ポーズのあるファイルではありません。");
             })
      .then(
          app(), [] { LoadingIconWithDark::hide(); }, [] { LoadingIconWithDark::hide(); })
      .then(this, &WatchClothesScene::show,
            [](const Error& error) { TamveloDialog::showAlert("読込エラー", error.toString()); });
}

void WatchClothesScene::finalize() {
  // Null when the load failed or the scene closed before it was done.
  if (chara_) chara_->dispose();
}

void WatchClothesScene::show(const Ref<Loader>& loader) {
  chara_ = addChild(make<Chara>(loader));
  chara_->autoScale = false;
  chara_->setScale(LayoutConst::ROOM_OBJECT_SCALE);
  chara_->setPosition(480, 520);
  chara_->setAction("stop_front");
  view_->tfPage->setText(chara_->currentAction);
  // Makes a touch handler of either member function. The step comes first, since the label has to
  // name the action it led to.
  auto turn = [this](void (Chara::*step)()) {
    return [this, step] {
      std::invoke(step, *chara_);
      view_->tfPage->setText(chara_->currentAction);
    };
  };
  view_->cursorLeft->sigTouch.add(this, turn(&Chara::prevAction));
  view_->cursorRight->sigTouch.add(this, turn(&Chara::nextAction));
  view_->btnCheck->sigTouch.add(this, &WatchClothesScene::checkPoses);
}

void WatchClothesScene::checkPoses() {
  QStringList poses =
      QStringLiteral(
          "stop_front stop_left stop_right stop_back walk_left walk_right walk_front walk_back "
          "run_left run_right fastwalk_front run_back banzai hatena ojigi bikkuri shock age hee "
          "atafuta kyorokyoro tameiki dokidoki kobushi kiran tehehe cry yorokobi")
          .split(' ');
  // Takes out the poses the clip has a label for, which leaves the missing ones: without "hee" and
  // "cry" the alert names just those two.
  poses.removeIf([this](const QString& pose) { return chara_->mc->hasLabel(pose); });
  TamveloDialog::showAlert("", poses.isEmpty()
                                   ? QString("不足しているポーズはありません。")
                                   : QString(poses.join("、") + "のポーズがありません。"));
}
