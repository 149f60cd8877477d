#pragma once

#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "ui/item/ItemIconButton.h"
#include "zel/ui/component/TmButton.h"

class Tween;

/// The panel that slides in from the left when the player touches something on sale. Its buttons
/// take touches only while it stands still. A shop adds one, shut, above its cells:
///
///     panel_ = addChild(make<MedalCastleInfoPanel>());
///     panel_->open();                                  // and fills it, on each touch of a cell
///
/// Its close button shuts it, and so does a tap on the stage. The art file has "btnBuy",
/// "btnClose", "ftfName", "tfType", "tfNum", "tfLevel", "tfAlert", "ftfExplain" and "iconPlace", as
/// `shop/info_panel.svg` has; a subclass names its other parts as any view does.
class AbstractShopInfoPanel : public Container {
 public:
  static constexpr double HIDDEN_X = -333;

  void open();
  void close(bool immediately = false);
  /// From the start of one slide to the start of the other.
  bool isOpen() const { return isOpen_; }
  /// Off while a window above it waits for a tap on the stage.
  bool closesOnStageTap = true;

  const Ref<TmButton>& buttonBuy() const { return btnBuy_; }
  Signal<const Ref<ItemInfo>&> sigTouchItemIcon;
  Signal<> sigOpen, sigOpened;  // it sets out; it has arrived
  Signal<> sigClose, sigClosed;

  void dropCallbacks() override;

 protected:
  /// For a `setUp`.
  void setView(const Ref<View>& view);
  /// Name, picture, kind, needed level, and how many the player has.
  void showItem(const Ref<ItemInfo>& info);
  /// Of the buttons that show. Call it after showing or enabling one.
  void refreshTouchArea();

  ItemIcon& icon() const { return *itemIcon_->icon(); }

  Ref<Text> tfAlert_, ftfExplain_;

 private:
  void slideTo(double x, void (AbstractShopInfoPanel::*onArrival)());
  void onOpened();
  void onClosed();

  Ref<View> view_;  // off the stage while the panel is shut
  Ref<TmButton> btnBuy_;
  Ref<ItemIconButton> itemIcon_;
  Ref<Tween> slide_;
  bool isOpen_ = false;
};

/// Has every view of such a panel checked for the parts that they share.
template <class T>
class ShopInfoViewOf : public ViewOf<T> {
  Part<TmButton> buy_{this, "btnBuy"}, close_{this, "btnClose"};
  Part<Text> name_{this, "ftfName"}, type_{this, "tfType"}, num_{this, "tfNum"},
      level_{this, "tfLevel"}, alert_{this, "tfAlert"}, explain_{this, "ftfExplain"};
  Part<Container> iconPlace_{this, "iconPlace"};
};
