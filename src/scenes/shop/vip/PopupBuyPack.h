#pragma once

#include "async/Future.h"
#include "model/shop/Products.h"

class Container;

// Popups that show a product of the store, and sell it. Their futures complete when they have
// closed, bought or not. After a purchase that was cancelled or has failed they stay open.

/// In the K-money shop: it tells for how long the ads go, or lists a pack that leaves them.
class PopupBuyPack {
 public:
  PopupBuyPack() = delete;

  static Future<> show(const Ref<Container>& container, const Ref<PurchaseShopItem>& product);
};

/// The offer that comes up by itself: it lists what is in the pack.
class PopupBuyPack2 {
 public:
  PopupBuyPack2() = delete;

  /// The jellyfish rises first, and speaks beside the popup.
  static Future<> showWithKurage(const Ref<Container>& container,
                                 const Ref<PurchaseShopItem>& product);
};
