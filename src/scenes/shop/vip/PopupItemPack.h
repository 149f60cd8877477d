#pragma once

#include "async/Future.h"
#include "model/shop/VipShop.h"

class Container;

/// Shows a pack of materials, and sells it for K-money. After a failure it stays open.
class PopupItemPack {
 public:
  PopupItemPack() = delete;

  /// Completes when it has closed, bought or not.
  static Future<> show(const Ref<Container>& container, const Ref<VipShopItem>& pack);
};
