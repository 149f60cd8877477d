#pragma once

#include "async/Futures.h"
#include "model/shop/VipShop.h"
#include "ui/dialog/TamveloDialog.h"

class Container;

/// Shows a pack of materials, and sells it.
class PopupItemPack {
 public:
  /// Completes when it has closed.
  // To come.
  static Future<> show(const Ref<Container>& /*container*/, const Ref<VipShopItem>& pack,
                       int /*offsetX*/ = 0) {
    return TamveloDialog::showAlert("", pack->productName);
  }
};
