#pragma once

#include "scenes/select/SelectItemBaseScene.h"

class ItemInfoRecipe;
class RecipeNeedItemsSceneView;
class WishHelper;

/// What a recipe takes, and how much of each the player has. Here he learns where to get the rest,
/// and wishes for it. It pops nothing.
class RecipeNeedItemsScene : public SelectItemBaseScene {
 public:
  /// Pushes the one of that recipe.
  static void open(const ItemInfoRecipe& recipe);

  /// The count of an item is how many are needed.
  RecipeNeedItemsScene(const std::vector<Ref<Item>>& items, QString title);
  ~RecipeNeedItemsScene() override;

  /// At the right of the title.
  void setSubText(const QString& text);
  bool visible_wishlist_button = true;

 protected:
  void initialize() override;
  Ref<ItemIconButton> createItemIconButton(int slot) override;
  void onRefreshItemIconButton(ItemIconButton& cell, const Ref<ItemInfo>& info,
                               const Value& data) override;
  bool isChangeColor(const Value& data) const override;
  virtual bool areNeeded() const { return true; }
  void refreshInfoView(const Ref<ItemInfo>& info, const Value& data) override;

 private:
  QString title_, subText_;
  Ref<RecipeNeedItemsSceneView> view_;
  Ref<WishHelper> wishes_;
};
