#include "scenes/shop/RefreshShopTask.h"

#include "scenes/shop/ShopScene.h"
#include "service/Services.h"
#include "service/shop/ShopService.h"

void RefreshShopTask::run(const Value&) {
  endWith(scene_);
  Completer<Ref<Shop>> inTime;
  auto giveUp = [inTime](const Error& error) { inTime.completeError(error); };
  $shop()
      .refresh()
      .then(
          this, [inTime](const Ref<Shop>& shop) { inTime.complete(shop); }, giveUp)
      .setTimeout(20, this, giveUp);

  scene_.restock(inTime.future())
      .then(
          this, [this] { complete(); },
          [this](const Error& error) {
            scene_.showRefusal(error);
            complete();
          });
}
