/*
 * Shows a room with one button, which opens a message over it. openMessage puts a dimming sheet
 * and the window into one layer on the Director's top sprite, so closeMessage needs to take away
 * only that layer. The navigation bar gets its source before the room runs.
 */
#include "app/DemoRoom.h"

#include "async/Tween.h"
#include "platform/art/View.h"
#include "zel/core/Director.h"
#include "zel/display/TransparentTouchButton.h"
#include "zel/sound/XSoundManager.h"
#include "zel/ui/GlobalTab.h"

namespace {

class RoomView : public ViewOf<RoomView> {
 public:
  static constexpr auto File = "demo/room.svg";

  Part<TmButton> btnTalk{this, "btnTalk"};
};

class MessageWindow : public ViewOf<MessageWindow> {
 public:
  static constexpr auto File = "demo/message.svg";

  Part<TmButton> btnOk{this, "btnOk"};
  Part<TmButton> btnClose{this, "btnClose"};
};

void play(const QString& name) {
  XSoundManager::playSe(make<XSound>(*Sound::fromAsset("sound/se/" + name + ".mp3")));
}

}  // namespace

void DemoRoot::start() {
  NavigationBar::setSource([] { return &GlobalTab::instance(); });
  Director::run(make<DemoRoom>());
}

void DemoRoom::initialize() {
  auto view = addChild(make<RoomView>());
  view->btnTalk->sigTouch.add(this, &DemoRoom::openMessage);
}

void DemoRoom::openMessage() {
  play("sys_open");
  auto layer = Director::topLayerSprite()->addChild(make<Container>());
  // With autoRemove off, a tap beside the window leaves the message open; only its two buttons
  // close it.
  layer->addChild(TransparentTouchButton::createStageSizeTransparentTouchButton(
      {.autoRemove = false, .alpha = 0.4, .touchPriority = 1000}));
  auto window = make<MessageWindow>();
  for (TmButton* button : {window->btnOk.get(), window->btnClose.get()}) {
    // Above the sheet's 1000, or the sheet would take the taps meant for the buttons.
    button->touchPriority = 1010;
    button->sigTouch.add(this, [this, layer] { closeMessage(layer); });
  }
  layer->addChild(window);
  // The buttons are where they will stand; only the picture comes sliding.
  window->setY(-40);
  window->setAlpha(0);
  Tween::to(window.get(), 0.25, {.y = 0, .alpha = 1}, Ease::BackOut);
}

void DemoRoom::closeMessage(const Ref<Container>& layer) {
  play("sys_close");
  // A second tap while the layer is already gone finds no parent and only plays the sound.
  if (layer->parent()) layer->removeFromParent();
}
