/*
 * Carries a window through its life on screen: open puts it over a pane and slides it in, closeOn
 * waits for a button and slides it out. In between, hide and showAgain switch layer, pane and
 * touches together, so an invisible window takes none.
 */
#include "scenes/kingbonus/DropLayer.h"

#include "ui/window/WindowSlide.h"
#include "zel/core/Director.h"
#include "zel/display/TransparentTouchButton.h"
#include "zel/ui/component/TmButton.h"

Ref<DropLayer> DropLayer::open(const Ref<Container>& container, const Ref<Container>& window,
                               const DropOptions& options) {
  auto layer = make<DropLayer>();
  layer->pane_ = layer->addChild(TransparentTouchButton::createPane(0.5));
  // The position that brings the middle of the contents to the middle of the screen. On a width of
  // 640, contents from 0 to 600 would give 320 - 300 = 20.
  QPointF middle = QPointF(LayoutConst::SCREEN_WIDTH, LayoutConst::SCREEN_HEIGHT) / 2 -
                   window->contentBounds().center();
  window->setPosition(std::round(middle.x() + options.offsetX), options.fromY);
  layer->window_ = layer->addChild(window);
  container->addChild(layer);
  layer->arrived_ = WindowSlide::in(*window, 0.4, options.restY.value_or(std::round(middle.y())));
  return layer;
}

DropLayer::~DropLayer() = default;

Future<> DropLayer::closeOn(TmButton& button) {
  Completer<> closed;
  // Heard once only, so a second tap during the slide starts no second one.
  button.sigTouch.addOnce(this, [this, closed] {
    WindowSlide::out(*window_, 0.3, LayoutConst::SCREEN_HEIGHT + 30, Ease::Linear)
        .then(this, [this, closed] {
          removeFromParent();
          closed.complete();
          dispose();
        });
  });
  return closed.future();
}

void DropLayer::hide() {
  setShown(false);
}

void DropLayer::setShown(bool shown) {
  setVisible(shown);
  pane_->setVisible(shown);
  WindowSlide::setTouchable(*window_, shown);
}
