/*
 * Shows what is needed and what the player has, with one button to cancel and two that lead to
 * other scenes. Each of the three also closes the layer, so nothing is left open when the player
 * comes back.
 */
#include "ui/window/ShortOfKmoneyWin.h"

#include "model/player/UserData.h"
#include "scenes/shop/GetKmoneyScene.h"
#include "ui/window/ModalLayer.h"
#include "util/TransitSceneUtil.h"
#include "zel/core/Director.h"
#include "zel/sound/XSoundManager.h"

void ShortOfKmoneyWin::show(int need, const Ref<Container>& container, double offsetX) {
  auto window = make<ShortOfKmoneyWin>();
  window->ctfNeed->setValue(need);
  window->ctfHave->setValue(UserData::viewer()->kmoney);
  window->btnBuyKMoney->sigTouch.add(window.get(), [] { openShop(); });
  window->btnFreeKmoney->sigTouch.add(window.get(),
                                      [] { Director::pushScene(classOf<GetKmoneyScene>()); });
  // Each closeOn just adds a listener to its button, so one layer can take several; the futures
  // aren't used.
  auto layer = ModalLayer::open(container, window, {.offsetX = offsetX});
  layer->closeOn(*window->btnCancel);
  layer->closeOn(*window->btnBuyKMoney);
  layer->closeOn(*window->btnFreeKmoney);
}

void ShortOfKmoneyWin::openShop() {
  if (Ref<XSound> music = XSoundManager::currentBgm()) {
    // The scene has to be taken before the transition, while it still runs. It owns the callback
    // too, as the window is closed by the time the music should play again.
    Ref<Scene> scene = Director::runningScene();
    scene->sigSceneActive.addOnce(scene.get(), [music] { XSoundManager::playBgm(music); });
  }
  TransitSceneUtil::transitVipshopScene(false, true);
}
