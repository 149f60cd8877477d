#pragma once

#include "scenes/atelier/RecipeSheet.h"

class ItemIconButton;
class MaterialComponent;
class SelectItemBaseScene;
class Tween;
class WishHelper;

/// The chosen recipe, on a panel that slides in from the left. While it moves it takes no touches,
/// and while it is closed it isn't in its screen at all.
class AtelierInfoPanel : public ViewOf<AtelierInfoPanel>, public RecipeSheet {
 public:
  static constexpr auto File = "atelier/info_panel.svg";

  AtelierInfoPanel();
  ~AtelierInfoPanel() override;

  /// Opens it in that screen, whose choice is what the recipe makes; or only fills it anew.
  void open(SelectItemBaseScene& scene, const ItemInfoRecipe& recipe);
  /// It has come all the way in, and stays.
  bool isAtRest() const { return isOpen_ && x() >= 0; }
  void close();

  Part<TmButton> btnClose{this, "btnClose"};
  Signal<> sigTouchPreview, sigTouchMaterial;
  Signal<> sigClosed;  // once it is out of sight

 protected:
  void setUp() override;

 private:
  void refresh(SelectItemBaseScene& scene, const ItemInfoRecipe& recipe);
  void setTouchable(bool touchable);
  Future<> slideTo(double x);

  Part<Text> tfCompleteTime{this, "tfCompleteTime"};
  Part<Container> alertMakableNumText{this, "alertMakableNumText"};
  Part<Text> tfMakableNum{this, "alertMakableNumText.tfText"};
  Part<TmButton> btnAddWishlist{this, "btnAddWishlist"};
  Part<TmButton> btnRemoveWishlist{this, "btnRemoveWishlist"};
  Part<TmButton> btnEditWishlist{this, "btnEditWishlist"};
  Ref<ItemIconButton> itemIconButton_;
  Ref<MaterialComponent> materialComponent_;
  Ref<TmButton> btnAddMaterials_;  // for testers alone
  Ref<WishHelper> wishHelper_;
  Ref<Tween> slide_;
  bool isOpen_ = false;
};
