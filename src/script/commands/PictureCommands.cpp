/*
 * Puts pictures into the scene, the room or the layer above all scenes, and takes them away again
 * by name. The show commands check the name when the script is converted, so that a wrong one is
 * reported with its line. They don't hold up the script; only `ShowSpriteAndTouchWaitCommand`
 * does, through the future of a `TapAwaySheet`.
 */
#include "script/commands/PictureCommands.h"

#include "helper/ad/AdBannerManager.h"
#include "scenes/room/RoomContainerBase.h"
#include "script/Script.h"
#include "script/ScriptExecutable.h"
#include "script/ScriptPictures.h"
#include "ui/GlobalTab.h"
#include "zel/display/LayoutConst.h"
#include "zel/display/TransparentTouchButton.h"

namespace {

void checkPicture(Script& script, const QString& name, int line) {
  if (!ScriptPictures::names().contains(name))
    script.reportFault(line, "no picture '" + name + "'");
}

/// Its life stands still while the scene is covered.
void showPicture(Scene& scene, Container& in, int index, const QString& name, double x, double y,
                 double life) {
  Ref<Node> picture = ScriptPictures::create(name);
  if (!picture) return;
  in.addChildAt(picture, index)->setPosition(x, y);
  // The timer belongs to the scene. With a life of 0 or less there is none, and the picture stays
  // until a remove command finds it.
  if (life > 0) scene.delay(picture.get(), life, &Node::removeFromParent);
}

/// Behind the balloons, and so behind every window, even one that is open already.
void showPictureInScene(const Ref<Scene>& scene, const QString& name, double x, double y,
                        double life) {
  const Ref<Container>& balloons = scene.as<ScriptExecutable>()->fukidashiLayer;
  // Taking the balloons' own index pushes them up by one: if they are child 3, the picture becomes
  // 3 and they become 4. Without balloons it goes on top of the scene.
  int index = balloons ? scene->indexOf(balloons.get()) : scene->numChildren();
  showPicture(*scene, *scene, index, name, x, y, life);
}

void showPictureOnTop(const QString& name, double x, double y, double life) {
  Ref<Node> picture = ScriptPictures::create(name);
  if (!picture) return;
  Director::topLayerSprite()->addChild(picture)->setPosition(x, y);
  // This wait isn't tied to a scene. A negative life counts as 0, so there is no way to leave a
  // picture here for good.
  Futures::delayed(std::max(life, 0.0)).then(picture.get(), &Node::removeFromParent);
}

void removePicture(Container& from, const QString& name) {
  if (Ref<Node> picture = from.childByName(name)) picture->removeFromParent();
}

/// Takes every touch until a tap has sent its picture away.
class TapAwaySheet : public Container {
 public:
  explicit TapAwaySheet(Ref<Node> picture) : picture_(std::move(picture)) {}

  // The picture drops in from above the screen and the future completes in `close`. On a screen
  // 1000 high, a picture 400 high starts at -400, rests at 300 and leaves to 1000.
  Future<> show() {
    // The pane is added before the picture and so lies behind it.
    auto pane = addChild(TransparentTouchButton::createPane(0));
    addChild(picture_)->setPosition((LayoutConst::SCREEN_WIDTH - picture_->width()) / 2,
                                    -picture_->height());
    Director::topLayerSprite()->addChild(Ref(this));
    AdBannerManager::instance().hideTopBanner();
    // It would stay above a scene that covers this one.
    Director::sigStartSceneTransition.addOnce(this, &TapAwaySheet::close);

    double middle = (LayoutConst::SCREEN_HEIGHT - picture_->height()) / 2;
    Tween::to(picture_.get(), 0.6, {.y = middle}, Ease::CubicOut)->done().then(this, [this, pane] {
      // The tap is listened for only after the drop has ended; until then the pane swallows
      // touches without effect.
      pane->sigTouch.addOnce(this, [this, pane = pane.get()] { leave(*pane); });
    });
    return closed_.future();
  }

 private:
  void leave(Node& pane) {
    // With the pane gone, a second tap can't start the slide again.
    pane.removeFromParent();
    Tween::to(picture_.get(), 0.5, {.y = LayoutConst::SCREEN_HEIGHT}, Ease::QuadIn)
        ->done()
        .then(this, &TapAwaySheet::close);
  }

  // Reached after the slide out, or straight away when a scene transition starts. Completing the
  // future is what lets the waiting script go on.
  void close() {
    removeFromParent();
    dispose();
    closed_.complete();
    AdBannerManager::instance().showIfNeed();
  }

  Ref<Node> picture_;
  Completer<> closed_;
};

}  // namespace

void ShowSpriteCommand::onConverted(Script& script) {
  checkPicture(script, argument<0>(), line);
}

void ShowSpriteCommand::run(QString name, int x, int y, double life) {
  showPictureInScene(scene(), name, x, y, life);
}

void ShowSpriteInRoomContainerCommand::onConverted(Script& script) {
  checkPicture(script, argument<0>(), line);
}

void ShowSpriteInRoomContainerCommand::run(QString name, int x, int y, double life) {
  constexpr double UsualFeet = 355;  // for which scripts place the curtain
  // Only the curtain follows the target's feet. With the target at y 375 it hangs 375 - 355 = 20
  // lower than the script says; without a target it isn't shifted.
  Ref<Chara> eater = name == ScriptPictures::CURTAIN ? target() : nullptr;
  showPicture(*scene(), *room(), room()->numChildren(), name, x,
              toY(y) + (eater ? eater->y() - UsualFeet : 0), life);
}

void ShowSpriteTopCommand::onConverted(Script& script) {
  checkPicture(script, argument<0>(), line);
}

void ShowSpriteTopCommand::run(QString name, int x, int y, double life) {
  showPictureOnTop(name, x, y, life);
}

void RemoveSpriteCommand::run(QString name) {
  removePicture(*scene(), name);
}

void RemoveSpriteInRoomContainerCommand::run(QString name) {
  removePicture(*room(), name);
}

void ExecuteProcessCommand::run(QString processId) {
  // Any other id is passed over without a fault.
  if (processId != "show_tutorial_finger_at_tab_shop") return;
  const GlobalTab& tab = GlobalTab::instance();
  showPictureInScene(scene(), ScriptPictures::FINGER, tab.x() - 68, tab.btnShop->y() + 32, 6);
}

void ShowSpriteAndTouchWaitCommand::execute() {
  // Each run creates a new picture of the class.
  sleepUntil(make<TapAwaySheet>(class_.create().as<Node>())->show());
}
