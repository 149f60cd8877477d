/*
 * Shows the sheet of a single recipe and starts its making. A tap on the materials opens the list
 * of what is needed, and the make button leads to StartMakeMode unless MakeRules objects.
 */
#include "scenes/atelier/modes/DirectRecipeMode.h"

#include "scenes/atelier/MakeRules.h"
#include "scenes/atelier/RecipeNeedItemsScene.h"
#include "scenes/atelier/RecipeSheet.h"
#include "scenes/atelier/modes/StartMakeMode.h"
#include "ui/dialog/TamveloDialog.h"
#include "ui/material/MaterialComponent.h"
#include "util/DisplayStringUtil.h"

// ViewOf has to stay the first base, since RecipeSheet's parts are given this view while they are
// being constructed.
class DirectRecipeView : public ViewOf<DirectRecipeView>, public RecipeSheet {
 public:
  static constexpr auto File = "atelier/direct_recipe.svg";
  DirectRecipeView() : RecipeSheet(this) {}
};

void DirectRecipeMode::enterMode() {
  auto sheet = make<DirectRecipeView>();
  sheet->showRecipe(*recipe_, DisplayStringUtil::date_MDHMM);
  sheet->iconPlace->addChild(make<ItemIcon>(recipe_->makeItemInfo(), 80));
  auto materials = make<MaterialComponent>(6, static_cast<int>(recipe_->needItems.size()));
  materials->refreshIcons(recipe_->needItems, scene_.itemIconLoaderPool());
  $(materials)
      .name("materials")
      .onTouch(this, [this] { RecipeNeedItemsScene::open(*recipe_); })
      .addTo(sheet->materialPlace.ref());
  sheet->btnMake->sigTouch.add(this, &DirectRecipeMode::onMake);
  showPanel(sheet);
  view().hideSerifu();
}

void DirectRecipeMode::onMake() {
  // An empty text means that nothing stands against the making. A refusal is shown and the mode
  // stays, so the player can try again after getting what was lacking.
  if (QString refusal = MakeRules::directRefusal(*recipe_); !refusal.isEmpty()) {
    TamveloDialog::showAlert("", refusal);
    return;
  }
  scene_.changeMode(make<StartMakeMode>(scene_, recipe_));
}
