#pragma once

#include "model/shop/Shop.h"
#include "scenes/shop/AbstractShopInfoPanel.h"

class ItemParameterDisplaySet;
class ItemSelectableScene;
class NewShopInfoPanelView;
class WishHelper;

/// The daily shop's panel: what the thing is and costs, and the buttons to buy it, to put it aside
/// and to wish for it. Who is a little short of tolmi is offered a video in a balloon.
class NewShopInfoPanel : public AbstractShopInfoPanel {
 public:
  explicit NewShopInfoPanel(ItemSelectableScene& scene);
  ~NewShopInfoPanel() override;

  void refreshContent(const Ref<ItemInfo>& info, const Ref<ShopItem>& item);
  /// With the warning that goes with it, after the player has got money.
  void refreshBuyButtonEnable();
  void hideVideoAdFukidashi();
  /// The balloon that invites a touch of the picture.
  void showTapPreviewHint(bool show);

  const Ref<TmButton>& buttonTorioki() const;
  const Ref<TmButton>& videoAdButton() const;

 protected:
  void setUp() override;

 private:
  void showDetails(const Ref<ItemInfo>& info);
  void showVideoAdFukidashi();

  ItemSelectableScene& scene_;
  Ref<NewShopInfoPanelView> parts_;
  Ref<ShopItem> currentItem_;
  Ref<WishHelper> wishes_;
  std::unique_ptr<ItemParameterDisplaySet> parameters_;
  Ref<Tween> bob_;
};
