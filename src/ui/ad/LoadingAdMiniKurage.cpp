/*
 * Lays a dark, animated overlay above the game and cuts off input. `show` fills one shared record
 * with the view, the touch area and the timeout. `hide`, called directly or by that timeout,
 * empties the record and undoes all of it.
 */
#include "ui/ad/LoadingAdMiniKurage.h"

#include "async/Tween.h"
#include "platform/art/Art.h"
#include "platform/display/Shape.h"
#include "zel/core/Director.h"
#include "zel/core/DirectorSprite.h"
#include "zel/screen/ScreenResolutionUtil.h"
#include "zel/ui/touch/ScreenTouchArea.h"
#include "zel/ui/touch/TouchManager.h"

namespace {

struct AdOverlay {
  Ref<Container> view;
  Ref<TouchArea> area;
  Ref<DelayedFunction> timeout;
};

AdOverlay& adOverlay() {
  static auto* overlay = new PerProgram<AdOverlay>;
  return *overlay;
}

void setScenePointers(bool enabled) {
  Director::directorSprite()->setMouseEnabled(enabled);
  Director::directorSprite()->setMouseChildren(enabled);
}

Ref<Container> makeAdOverlayView() {
  auto view = make<Container>();
  view->setName("loadingAd");
  auto dark = view->addChild(make<Shape>());
  ScreenResolutionUtil::keepFitted(*dark, [dark = dark.get()] {
    QRectF screen = ScreenResolutionUtil::getCoverRect();
    // Cleared first, or each new fit would lay another half-transparent sheet over the last.
    dark->clear().fill(0, 0.4).rect(screen.x(), screen.y(), screen.width(), screen.height());
  });
  auto kurage = view->addChild(Art::make("ad/mini_kurage.svg#MiniKurageAd"));
  double rest = LayoutConst::SCREEN_HEIGHT / 2 - 16;
  kurage->setPosition(LayoutConst::SCREEN_WIDTH / 2, rest);
  Tween::endless(kurage.get(), {{0.5, {.y = rest - 4, .scaleX = 1.01}, Ease::SineOut},
                                {0.5, {.y = rest, .scaleX = 0.99}, Ease::SineOut}});
  return view;
}

}  // namespace

void LoadingAdMiniKurage::show(double timeoutSeconds) {
  // Ends a former overlay with its timeout, so the time starts afresh: a call after 20 of 30
  // seconds gives 30 more.
  hide();
  AdOverlay& overlay = adOverlay();
  overlay.view = Director::systemTopLayer()->addChild(makeAdOverlayView());
  overlay.timeout = Director::delayCall(overlay.view.get(), timeoutSeconds, [] { hide(); });
  overlay.area = make<ScreenTouchArea>();
  TouchManager::addArea(overlay.area);
  setScenePointers(false);
}

void LoadingAdMiniKurage::hide() {
  // Emptied before anything is undone, so a further call finds no view and leaves the pointers
  // alone.
  AdOverlay overlay = std::exchange(adOverlay(), {});
  if (!overlay.view) return;
  overlay.view->removeFromParent();
  overlay.view->dispose();
  Director::removeDealyCall(overlay.timeout);
  TouchManager::removeArea(overlay.area);
  setScenePointers(true);
}
