/*
 * Shows what the player has and needs, and stays open during a visit to the shop. The close button
 * and the return to the scene both end in the layer's close, so the one future covers either way.
 */
#include "ui/window/OutOfKMoneyWindow.h"

#include "model/player/UserData.h"
#include "ui/window/ModalLayer.h"
#include "util/TransitSceneUtil.h"
#include "zel/core/Scene.h"
#include "zel/sound/XSoundManager.h"

Future<> OutOfKMoneyWindow::show(const Ref<Scene>& scene, int need, const Ref<XSound>& bgm,
                                 bool onlyPurchased) {
  auto window = make<OutOfKMoneyWindow>();
  const UserData& player = *UserData::viewer();
  window->ctfHasKmoney->setValue(onlyPurchased ? player.purchasedKmoney : player.kmoney);
  window->ctfNeedKMoney->setValue(need);
  window->bgm_ = bgm;
  window->btnBuy->sigTouch.add(window.get(), [window = window.get(), scene = scene.get()] {
    // Only the scene's next activation closes the window, not the touch on the button.
    scene->sigSceneActive.addOnce(window, &OutOfKMoneyWindow::onReturn);
    TransitSceneUtil::transitVipshopScene(false, true);
  });
  // The layer already holds the window, so a Ref back to it would keep both alive.
  window->layer_ = ModalLayer::open(scene, window, {.darkness = 0}).get();
  return window->layer_->closeOn(*window->btnClose);
}

void OutOfKMoneyWindow::onReturn() {
  // Without a given bgm, the music is left as it is.
  if (bgm_) XSoundManager::playBgm(bgm_);
  layer_->close();
}
