#pragma once

#include "model/shop/Shop.h"
#include "scenes/shop/AbstractShopInfoPanel.h"

class MedalCastleInfoView;

/// The castle's panel: what the thing is, and how many medals it takes.
class MedalCastleInfoPanel : public AbstractShopInfoPanel {
 public:
  MedalCastleInfoPanel();
  ~MedalCastleInfoPanel() override;

  /// A level that is too low is only a warning.
  void refreshContent(const Ref<ItemInfo>& info, const ShopItem& item);

 protected:
  void setUp() override;

 private:
  Ref<MedalCastleInfoView> parts_;
};
