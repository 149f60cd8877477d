#pragma once

#include "async/Future.h"
#include "helper/museum/CheckableMuseumItem.h"
#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "ui/window/SlidingPanel.h"
#include "zel/ui/component/TmButton.h"

class ItemDisplay;
class ItemIconWithGuageButton;
class ItemInfoMaterial;
class MuseumScene;
class TouchButton;
class WishHelper;

class MuseumInfoPanelView : public ViewOf<MuseumInfoPanelView> {
 public:
  static constexpr auto File = "museum/info_panel.svg";

  Part<Container> iconPlace{this, "iconPlace"}, bonusPlace{this, "bonusPlace"};
  Part<Text> ftfName{this, "ftfName"}, tfType{this, "tfType"}, tfNum{this, "tfNum"};
  Part<Text> tfDonateNum{this, "tfDonateNum"}, tfNextNum{this, "tfNextNum"};
  Part<Text> tfPlaceBonus{this, "tfPlaceBonus"};
  Part<TmButton> btnPlaceBonus{this, "btnPlaceBonus"}, btnBonusList{this, "btnBonusList"};
  Part<TmButton> btnDonate{this, "btnDonate"}, btnHowToGet{this, "btnHowToGet"};
  Part<TmButton> btnClose{this, "btnClose"}, btnAddWishlist{this, "btnAddWishlist"};
  Part<TmButton> btnRemoveWishlist{this, "btnRemoveWishlist"};
  Part<TmButton> btnEditWishlist{this, "btnEditWishlist"};
};

/// Slides in from the left and tells of one material: how many the player holds and has given, and
/// what the next bonus is.
class MuseumInfoPanel : public Container, public SlidingPanel {
 public:
  explicit MuseumInfoPanel(MuseumScene& scene);
  ~MuseumInfoPanel() override;

  /// An open one only changes what it shows. The material may be a silhouette.
  void open(const Ref<ItemInfoMaterial>& material, const Ref<CheckableMuseumItem>& entry);
  /// Completes when it is out of sight, unless it is opened again before.
  Future<> close();
  void followRecord();

  /// Its `btnDonate` and `btnClose` are the scene's to connect.
  MuseumInfoPanelView& view() const { return *view_; }

  /// The way to the material's next bonus, on a cell of the grid or the panel's own.
  static void showGauge(ItemIconWithGuageButton& cell, const ItemInfoMaterial& material,
                        int donated, int selected = 0);

 protected:
  void setUp() override;

 private:
  void refresh();
  void showNextBonus();
  void setTouchable(bool touchable) override;
  void showMakeableItems();
  void showBonusDetail();
  void showBonusList();

  MuseumScene& scene_;
  Ref<MuseumInfoPanelView> view_;
  Ref<ItemIconWithGuageButton> iconButton_;
  Ref<ItemDisplay> bonusItem_;
  Ref<WishHelper> wishHelper_;
  Ref<ItemInfoMaterial> material_;
  Ref<CheckableMuseumItem> entry_;
  Completer<> closed_;
};
