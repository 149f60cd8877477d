/*
 * Picks the recipes out of a reward and, on touch, swaps the display for a scene built from them.
 * showItems() takes the display out of its parent, and the scene's callback puts it back before it
 * tells the listeners and the subclass.
 */
#include "ui/reward/RecipeRewardDisplay.h"

#include "helper/item/ItemUtil.h"
#include "scenes/select/MakeItemScene.h"
#include "zel/core/Director.h"

RecipeRewardDisplay::RecipeRewardDisplay(const std::vector<Ref<Item>>& bonus, bool noShowMakeInfo)
    : noShowMakeInfo_(noShowMakeInfo) {
  for (const Ref<Item>& item : bonus) {
    if (auto recipe = item->itemInfo().as<ItemInfoRecipe>()) recipes_.push_back(recipe);
  }
  std::ranges::sort(recipes_, {}, [](const auto& recipe) { return recipe->id; });
}

void RecipeRewardDisplay::addDarkLayer() {
  dark_ = addChild(TransparentTouchButton::createPane(0.85));
}

void RecipeRewardDisplay::listen() {
  btnShowItems->sigTouch.add(this, &RecipeRewardDisplay::showItems);
  closeBtn->sigTouch.add(this, &RecipeRewardDisplay::close);
}

void RecipeRewardDisplay::showItems() {
  Ref<RecipeRewardDisplay> self(this);
  Ref<Container> home(parent());
  // Without a parent there is no place to come back to.
  if (!home) return;
  int place = home->indexOf(this);
  removeFromParent();
  auto list = make<MakeItemScene>(ItemUtil::itemInfoToItem(recipes_), titleAtDetailScene,
                                  /*changeColorHasItem=*/false, noShowMakeInfo_);
  Director::pushScene(list, {}, {this, [this, home, place] {
                                   // Siblings may have gone meanwhile: from place 3, with one
                                   // child left, it goes to 1, the end.
                                   home->addChildAt(Ref(this),
                                                    std::min(place, home->numChildren()));
                                   sigReturnFromDetailScene.dispatch();
                                   onReturned();
                                 }});
  sigTransitDetailScene.dispatch();
}

void RecipeRewardDisplay::close() {
  // The parent may hold the last reference, and sigClose is needed after that.
  Ref<RecipeRewardDisplay> self(this);
  removeFromParent();
  dispose();
  sigClose.dispatch();
}
