#include "app/DemoRoom.h"

#include "async/Tween.h"
#include "platform/display/Shape.h"
#include "platform/stage/Stage.h"

namespace {

class MessageWindow : public ViewOf<MessageWindow> {
 public:
  static constexpr auto File = "demo/message.svg";

  Part<Container> btnOk{this, "btnOk"};
  Part<Container> btnClose{this, "btnClose"};
};

}  // namespace

void DemoRoom::setUp() {
  View::setUp();
  Stage::get().setPointerEvents(true);
  btnTalk->sigClick().add(this, &DemoRoom::openMessage);
}

void DemoRoom::openMessage() {
  auto layer = addChild(make<Container>());
  auto shade = layer->addChild(make<Shape>());
  shade->fill(0x000000, 0.4).rect(-168, 0, 1296, 640);
  auto window = layer->addChild(make<MessageWindow>());
  window->setY(-40);
  window->setAlpha(0);
  Tween::to(window.get(), 0.25, {.y = 0, .alpha = 1}, Ease::BackOut);
  auto close = [this, layer] { removeChild(layer); };
  window->btnOk->sigClick().add(this, close);
  window->btnClose->sigClick().add(this, close);
}
