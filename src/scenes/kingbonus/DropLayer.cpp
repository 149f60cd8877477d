#include "scenes/kingbonus/DropLayer.h"

#include "async/Tween.h"
#include "ui/window/SceneBound.h"
#include "zel/core/Director.h"
#include "zel/display/TransparentTouchButton.h"
#include "zel/ui/component/TmButton.h"
#include "zel/util/DisplayObjectContainerUtil.h"

Ref<DropLayer> DropLayer::open(const Ref<Container>& container, const Ref<Container>& window,
                               const DropOptions& options) {
  auto layer = make<DropLayer>();
  layer->pane_ = layer->addChild(make<TransparentTouchButton>(
      LayoutConst::SCREEN_WIDTH, LayoutConst::SCREEN_HEIGHT,
      TransparentTouchButton::Options{.autoRemove = false,
                                      .alpha = 0.5,
                                      .touchPriority = options.touchPriority,
                                      .fillOutScreen = true}));
  for (auto& button : DisplayObjectContainerUtil::getAllChildrenRecursive<TmButton>(*window)) {
    button->touchPriority = options.touchPriority == 0 ? 0 : options.touchPriority + 1;
  }
  QPointF middle = QPointF(LayoutConst::SCREEN_WIDTH, LayoutConst::SCREEN_HEIGHT) / 2 -
                   window->contentBounds().center();
  window->setPosition(std::round(middle.x() + options.offsetX), options.fromY);
  layer->window_ = layer->addChild(window);
  container->addChild(layer);
  layer->enableButtons(false);
  layer->arrived_ = Tween::to(window.get(), 0.4,
                              {.y = options.restY.value_or(std::round(middle.y()))}, Ease::QuadOut)
                        ->done()
                        .chain(layer.get(), [layer = layer.get()] { layer->enableButtons(true); });
  return layer;
}

DropLayer::~DropLayer() = default;

Future<> DropLayer::closeOn(TmButton& button) {
  Completer<> closed;
  button.sigTouch.addOnce(this, [this, closed] {
    enableButtons(false);
    Tween::to(window_.get(), 0.3, {.y = LayoutConst::SCREEN_HEIGHT + 30})
        ->done()
        .then(this, [this, closed] {
          removeFromParent();
          closed.complete();
          dispose();
        });
  });
  return closed.future();
}

void DropLayer::hide() {
  if (parent() == Director::topLayerSprite().get()) SceneBound::bind(this);
  setShown(false);
}

void DropLayer::setShown(bool shown) {
  setVisible(shown);
  shown ? pane_->refreshTouchArea() : pane_->removeTouchArea();
  enableButtons(shown);
}

void DropLayer::enableButtons(bool enable) {
  for (auto& button : DisplayObjectContainerUtil::getAllChildrenRecursive<TmButton>(*window_)) {
    enable && button->isEnabled() ? button->refreshTouchArea() : button->removeTouchArea();
  }
}
