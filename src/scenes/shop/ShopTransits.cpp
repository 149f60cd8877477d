// The ways into the town and its shops.

#include "async/Futures.h"
#include "helper/shop/VipShopUtil.h"
#include "model/Master.h"
#include "model/player/ClientStatus.h"
#include "scenes/shop/MedalCastleScene.h"
#include "scenes/shop/ShopScene.h"
#include "scenes/shop/ShopTopScene.h"
#include "scenes/shop/vip/VipShopScene.h"
#include "service/Services.h"
#include "service/shop/MedalShopService.h"
#include "service/shop/ShopService.h"
#include "ui/GlobalTab.h"
#include "util/FutureCreator.h"
#include "util/TransitSceneUtil.h"
#include "util/UiLoader.h"
#include "zel/core/Director.h"
#include "zel/time/GameClock.h"
#include "zel/ui/touch/ScreenTouchArea.h"

// The screen's touch area is in place from here until the town has replaced the running scene.
// Success and failure of the cache read both end in `open`, which takes the area away again, so
// every new outcome has to go through it too.
void TransitSceneUtil::transitShopTopScene() {
  Ref<UIInfo> season = Master::versions()->currentUIInfo();
  auto open = [](const Ref<Loader>& map, const Ref<Loader>& banner) {
    Director::replaceScene(make<ShopTopScene>(map, banner));
    TouchManager::removeArea(ScreenTouchArea::instance());
  };
  TouchManager::addArea(ScreenTouchArea::instance());
  UiLoader::loadMapFromCache(season).then(
      run(),
      [=](const Ref<Loader>& map) {
        // A miss does not hold the town back: this load is started but not waited for, and the
        // scene opens now with a null map. The banner is asked for either way.
        if (!map) UiLoader::loadMapAndPutCache(season);
        open(map, UiLoader::getInfoBannerLoader(season));
      },
      [=] { open(nullptr, nullptr); });
}

void TransitSceneUtil::transitShopScene() {
  Ref<UIInfo> season = Master::versions()->currentUIInfo();
  // The order of these three futures is the order of the indices in `got` below: 0 is the shop, 1
  // its background, 2 its music. A change here must be made there as well.
  auto all =
      Futures::parallel($shop().getShop(), FutureCreator::decoration(UiLoader::loadShopBg(season)),
                        FutureCreator::decoration(UiLoader::loadShopBgm(season)));
  fetchAndOpen(all, "ショップ販売商品の取得に失敗しました", [](const ParallelValues& got) {
    // The visit is dated in the callback, so it counts only once the shop's data has come, and it
    // is saved before the balloons are refreshed.
    ClientStatus::instance().lastGoShopDate = GameClock::now();
    ClientStatus::instance().save();
    GlobalTab::instance().refreshBalloon();
    Director::pushScene(
        make<ShopScene>(got.get<Ref<Shop>>(0), got.get<Ref<Loader>>(1), got.get<Ref<Sound>>(2)));
  });
}

void TransitSceneUtil::transitMedalCastleScene() {
  fetchAndOpen(
      $medalShop().getMedalShop(), "ベビぽむるのお城の取得に失敗しました",
      [](const Ref<MedalShop>& shop) { Director::pushScene(make<MedalCastleScene>(shop)); });
}

void TransitSceneUtil::transitVipshopScene(bool withoutClearStack, bool buyKmoney) {
  fetchAndOpen(VipShopUtil::getVipShop(), "VIPショップデータの取得に失敗しました",
               [=](const Ref<VipShop>& shop) {
                 auto scene = make<VipShopScene>(shop, buyKmoney);
                 // With `withoutClearStack` the shop takes the place of the running scene;
                 // otherwise it is pushed over it, as the other two shops are.
                 withoutClearStack ? Director::replaceSceneWithoutClearStack(scene)
                                   : Director::pushScene(scene);
               });
}
