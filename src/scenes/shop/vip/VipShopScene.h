#pragma once

#include "model/shop/VipShop.h"
#include "scenes/select/SelectItemBaseScene.h"

class KurageSerifUpdator;
class ShopMusic;
class VipShopInfoPanel;
class VipShopSceneView;

/// The shop that sells for K-money, with a second page on which K-money and packs are bought for
/// real money. `TransitSceneUtil::transitVipshopScene` leads here.
class VipShopScene : public SelectItemBaseScene {
 public:
  /// With `buyKmoney` it opens on the second page, and has no way to the goods.
  VipShopScene(const Ref<VipShop>& vipShop, bool buyKmoney);
  ~VipShopScene() override;

 protected:
  void initialize() override;
  Ref<ItemIconButton> createItemIconButton(int slot) override;
  void onRefreshItemIconButton(ItemIconButton& button, const Ref<ItemInfo>& info,
                               const Value& data) override;
  void refreshInfoView(const Ref<ItemInfo>& info, const Value& data) override;

 private:
  void initializeShopkeeper();
  void refreshMoney();
  void buy();

  void showBuyView();
  void showGoods();
  void setGoodsVisible(bool visible);
  void openOfferwall();
  void showRemoveAdHint();

  bool firstViewBuyKMoney_;
  Ref<VipShopSceneView> view_;
  Ref<VipShopInfoPanel> infoPanel_;
  Ref<KurageSerifUpdator> serifUpdator_;
  Ref<ShopMusic> music_;
  Ref<Container> buyView_;  // while it shows
};
