/*
 * Builds the menu of recipe categories and turns each tap into a change of what the scene shows: a
 * list of one category, the lists by level, or the making in progress. Which buttons are visible
 * is settled once, on entering. Touches are registered under the mode and end with it, but the
 * finger and the material pack button belong to the scene, so exitMode has to put them away.
 */
#include "scenes/atelier/modes/CategoryListMode.h"

#include "helper/item/RecipeUtil.h"
#include "helper/museum/MuseumHelper.h"
#include "model/player/UserData.h"
#include "scenes/atelier/UniverseSerifuHolder.h"
#include "scenes/atelier/modes/RecipeListByLevelMode.h"
#include "scenes/atelier/modes/RecipeListMode.h"

class AtelierCategoryButtons : public ViewOf<AtelierCategoryButtons> {
 public:
  static constexpr auto File = "atelier/categories.svg";
  Part<TmButton> btnOsusume{this, "btnOsusume"}, btnNormal{this, "btnNormal"};
  Part<TmButton> btnDecoSozai{this, "btnDecoSozai"}, btnLevel{this, "btnLevel"};
  Part<TmButton> btnKikanGentei{this, "btnKikanGentei"}, btnMuseumBonus{this, "btnMuseumBonus"};
  Part<TmButton> btnCharaItemBig{this, "btnCharaItemBig"};
  Part<TmButton> btnCharaItemSmall{this, "btnCharaItemSmall"};
  Part<TmButton> btnMaking{this, "btnMaking"};
};

void CategoryListMode::enterMode() {
  auto buttons = make<AtelierCategoryButtons>();
  // The handler copies the category because it runs after this call has returned. The list's mode
  // is built only at the tap.
  auto offer = [this](TmButton& button, RecipeCategory category, bool visible = true) {
    button.setVisible(visible);
    button.sigTouch.add(
        this, [this, category] { scene_.changeMode(make<RecipeListMode>(scene_, category)); });
  };
  bool isSeason = scene_.hasLimitedRecipes();
  offer(*buttons->btnOsusume, RecipeCategory::OSUSUME);
  offer(*buttons->btnNormal, RecipeCategory::NORMAL);
  offer(*buttons->btnDecoSozai, RecipeCategory::DECO_SOZAI);
  offer(*buttons->btnKikanGentei, RecipeCategory::KIKAN_GENTEI, isSeason);
  // Both buttons lead to the same category and exactly one of them shows: the small one beside the
  // season's button, the big one when there are no limited recipes.
  offer(*buttons->btnCharaItemSmall, RecipeCategory::CHARA_ITEMS, isSeason);
  offer(*buttons->btnCharaItemBig, RecipeCategory::CHARA_ITEMS, !isSeason);
  offer(*buttons->btnMuseumBonus, RecipeCategory::MUSEUM_BONUS,
        MuseumHelper::isUnlockMuseum() && !RecipeUtil::findMuseumBonusItems().empty());
  buttons->btnLevel->sigTouch.add(
      this, [this] { scene_.changeMode(make<RecipeListByLevelMode>(scene_)); });
  buttons->btnMaking->setVisible(UserData::viewer()->isMaking());
  buttons->btnMaking->sigTouch.add(this, [this] { scene_.showMaking(); });
  showPanel(buttons);

  // The scene may have no finger, so entering and leaving both check for it.
  if (scene_.rightFinger) $(scene_.rightFinger).pos(258, 167).visible(true);
  view().showSerifu(UniverseSerifuHolder::choiceAtCategoryList());
  scene_.showMaterialPackButton(42, 118);
}

void CategoryListMode::exitMode() {
  if (scene_.rightFinger) scene_.rightFinger->setVisible(false);
  scene_.hideMaterialPackButton();
}
