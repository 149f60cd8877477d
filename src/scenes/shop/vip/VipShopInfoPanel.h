#pragma once

#include "model/shop/VipShop.h"
#include "scenes/shop/AbstractShopInfoPanel.h"

class VipShopInfoView;

/// The K-money shop's panel: what the thing is good for, and what it costs.
class VipShopInfoPanel : public AbstractShopInfoPanel {
 public:
  VipShopInfoPanel();
  ~VipShopInfoPanel() override;

  /// `info` is the first thing in the entry. Too little money and too low a level are only
  /// warnings.
  void refreshContent(const Ref<ItemInfo>& info, const VipShopItem& entry);

  /// Writes on a picture how many pieces, days or points it stands for.
  static void attachCount(ItemIcon& icon, const Item& item);

 protected:
  void setUp() override;

 private:
  Ref<VipShopInfoView> parts_;
};
