/*
 * Joins a touch pane and a window into one layer, and takes both away again through close,
 * whichever button leads there. The futures complete after the removal, so whoever waits for them
 * can open the next window at once.
 */
#include "ui/window/ModalLayer.h"

#include "zel/display/TransparentTouchButton.h"
#include "zel/ui/component/TmButton.h"

Ref<ModalLayer> ModalLayer::open(const Ref<Container>& container, const Ref<Container>& window,
                                 const ModalOptions& options) {
  auto layer = make<ModalLayer>();
  layer->addChild(TransparentTouchButton::createPane(options.darkness));
  // On whole units, where its texts are sharp.
  QPointF middle = window->contentBounds().center();
  // The middle of the contents counts, not the origin: contents that reach from 0 to 300 start 150
  // left of the screen's middle.
  window->setPosition(std::round(LayoutConst::SCREEN_WIDTH / 2 - middle.x() + options.offsetX),
                      std::round(LayoutConst::SCREEN_HEIGHT / 2 - middle.y()));
  layer->window_ = layer->addChild(window);
  return container->addChild(layer);
}

Future<> ModalLayer::closeOn(TmButton& button) {
  button.sigTouch.add(this, &ModalLayer::close);
  return closed_.future();
}

Future<bool> ModalLayer::ask(TmButton& yes, TmButton& no) {
  Completer<bool> answer;
  for (TmButton* button : {&yes, &no}) {
    // Both buttons complete the same answer. A close by another way, such as closeOnPane, doesn't
    // complete it.
    button->sigTouch.add(this, [this, answer, isYes = button == &yes] {
      close();
      answer.complete(isYes);
    });
  }
  return answer.future();
}

void ModalLayer::closeOnPane() {
  // The pane is the first child because open adds it before the window.
  children().front().as<TouchButton>()->sigTouch.add(this, &ModalLayer::close);
}

void ModalLayer::close() {
  // The container may hold the last reference, so this one keeps the layer alive until closed_ has
  // completed.
  Ref<ModalLayer> self(this);
  removeFromParent();
  window_->dispose();
  dispose();
  closed_.complete();
}
