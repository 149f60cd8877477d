// The way into the material lottery.

#include "async/Futures.h"
#include "scenes/sozai_shop/SozaiShopScene.h"
#include "service/LoaderService.h"
#include "service/Services.h"
#include "service/shop/BottaShopService.h"
#include "ui/toast/Toast.h"
#include "util/FutureCreator.h"
#include "util/TransitSceneUtil.h"
#include "zel/core/Director.h"

// The host's clip and the lineup are both requested before either is awaited. A failed clip
// becomes a null loader, so it costs a message but not the visit; without the lineup the scene
// isn't opened.
void TransitSceneUtil::transitSozaiShopScene() {
  auto host =
      FutureCreator::loader($loader()._createLoader("app:/item/chara/guest_nise_kurage", "clothes"))
          .recover(run(), [] { return Ref<Loader>(); });
  auto shop = $botta().getShop();
  fetchAndOpen(host.chain(run(), [shop] { return shop; }),
               "ぼったくりそざいショップ販売商品の取得に失敗しました",
               [host](const Ref<BottaItems>& items) {
                 // The clip has finished by now, as the lineup was chained behind it; this only
                 // fetches its value.
                 host.then(run(), [items](const Ref<Loader>& clip) {
                   if (!clip) Toast::show("メタルぽむるの画像読み込みに失敗しました", 6);
                   Director::pushScene(make<SozaiShopScene>(items, clip));
                 });
               });
}
