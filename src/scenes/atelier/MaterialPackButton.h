#pragma once

#include "zel/display/TouchButton.h"

class VipShopItem;

/// Offers a pack of materials from the K-money shop: its name, what is in it, and its price.
class MaterialPackButton : public TouchButton {
 public:
  explicit MaterialPackButton(Ref<VipShopItem> pack);
  ~MaterialPackButton() override;

 protected:
  void setUp() override;

 private:
  Ref<VipShopItem> pack_;
};
