#pragma once

#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "ui/item/ItemIconButton.h"
#include "ui/window/SlidingPanel.h"
#include "zel/ui/component/TmButton.h"

/// The panel that slides in from the left when the player touches something on sale. Its buttons
/// take touches only while it stands still. A shop adds one, shut, above its cells:
///
///     panel_ = addChild(make<MedalCastleInfoPanel>());
///     panel_->open();                                  // and fills it, on each touch of a cell
///
/// Its close button shuts it, and so does a tap on the stage. The art file has "btnBuy",
/// "btnClose", "ftfName", "tfType", "tfNum", "tfLevel", "tfAlert", "ftfExplain" and "iconPlace", as
/// `shop/info_panel.svg` has; a subclass names its other parts as any view does.
class AbstractShopInfoPanel : public Container, public SlidingPanel {
 public:
  void open() { SlidingPanel::open(*this); }
  /// Off while a window above it waits for a tap on the stage.
  bool closesOnStageTap = true;

  const Ref<TmButton>& buttonBuy() const { return btnBuy_; }
  Signal<const Ref<ItemInfo>&> sigTouchItemIcon;

  void dropCallbacks() override;

 protected:
  AbstractShopInfoPanel() : SlidingPanel(this) {}

  /// For a `setUp`.
  void setView(const Ref<View>& view);
  /// Name, picture, kind, needed level, and how many the player has.
  void showItem(const Ref<ItemInfo>& info);
  /// Of the buttons that show. Call it after showing or enabling one.
  void refreshTouchArea();

  ItemIcon& icon() const { return *itemIcon_->icon(); }

  Ref<Text> tfAlert_, ftfExplain_;

 private:
  void setTouchable(bool touchable) override;

  Ref<View> view_;  // off the stage while the panel is shut
  Ref<TmButton> btnBuy_;
  Ref<ItemIconButton> itemIcon_;
};

/// Has every view of such a panel checked for the parts that they share.
template <class T>
class ShopInfoViewOf : public ViewOf<T> {
  Part<TmButton> buy_{this, "btnBuy"}, close_{this, "btnClose"};
  Part<Text> name_{this, "ftfName"}, type_{this, "tfType"}, num_{this, "tfNum"},
      level_{this, "tfLevel"}, alert_{this, "tfAlert"}, explain_{this, "ftfExplain"};
  Part<Container> iconPlace_{this, "iconPlace"};
};
