#pragma once

#include "scenes/atelier/RecipeSheet.h"
#include "ui/window/SlidingPanel.h"

class ItemIconButton;
class MaterialComponent;
class SelectItemBaseScene;
class WishHelper;

/// The chosen recipe, on a panel that slides in from the left.
class AtelierInfoPanel : public ViewOf<AtelierInfoPanel>, public RecipeSheet, public SlidingPanel {
 public:
  static constexpr auto File = "atelier/info_panel.svg";

  AtelierInfoPanel();
  ~AtelierInfoPanel() override;

  /// Opens it in that screen, whose choice is what the recipe makes; or only fills it anew.
  void open(SelectItemBaseScene& scene, const ItemInfoRecipe& recipe);

  Part<TmButton> btnClose{this, "btnClose"};
  Signal<> sigTouchPreview, sigTouchMaterial;

 protected:
  void setUp() override;

 private:
  void refresh(SelectItemBaseScene& scene, const ItemInfoRecipe& recipe);
  void setTouchable(bool touchable) override;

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
};
