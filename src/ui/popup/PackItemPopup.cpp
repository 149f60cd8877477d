/*
 * Offers a pack from the store in a popup of its own. The quick check and the real offer both
 * choose through packToOffer, but show waits for the products and chooses anew, so it may still
 * find nothing to offer.
 */
#include "ui/popup/PackItemPopup.h"

#include "async/Futures.h"
#include "helper/ad/AdBannerManager.h"
#include "helper/shop/PurchaseHelper.h"
#include "helper/shop/VipShopHelper.h"
#include "model/player/ClientStatus.h"
#include "scenes/shop/vip/PopupBuyPack.h"
#include "script/ScriptHelper.h"
#include "zel/core/Director.h"
#include "zel/ui/touch/TouchGuard.h"

namespace {

// Looks at the first buyable pack only: if that one may not pop up, the next isn't tried.
Ref<PurchaseShopItem> packToOffer(const Products& products) {
  auto packs = VipShopHelper::getBuyablePack(products);
  return !packs.empty() && packs.front()->isAvaiablePopup() ? packs.front() : nullptr;
}

}  // namespace

bool PackItemPopup::isPackAvailable() {
  Ref<Products> products = PurchaseHelper::getProductsSoon();
  return products && packToOffer(*products);
}

Future<> PackItemPopup::show() {
  auto offer = [this](const Ref<Products>& products) {
    Ref<PurchaseShopItem> pack = packToOffer(*products);
    if (!pack) return Futures::success();
    TouchGuard::of(this).enableTouchArea(true);  // a room has switched them off for its popups
    AdBannerManager::instance().hideTopBanner();
    ScriptHelper::disableUi();
    // What was switched for the offer is switched back after it has closed, and only then is the
    // pack's count raised and saved.
    return PopupBuyPack2::showWithKurage(Director::topLayerSprite(), pack)
        .chain(this, [this, pack] {
          ClientStatus::instance().incrementPopupCount(pack->index);
          ClientStatus::instance().save();
          AdBannerManager::instance().showIfNeed();
          ScriptHelper::enableUi();
          TouchGuard::of(this).release();
        });
  };
  // Products that can't be loaded end the popup quietly, as show must not fail.
  return PurchaseHelper::getProducts().chain(this, offer).recover(this, [] {});
}
