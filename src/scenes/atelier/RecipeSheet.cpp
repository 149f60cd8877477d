/*
 * Writes one recipe's figures into the texts shared by the list panel and the sheet of a single
 * recipe; icon, materials and the make button are left to the caller.
 */
#include "scenes/atelier/RecipeSheet.h"

#include "helper/item/ItemInfoUtil.h"
#include "scenes/atelier/MakeRules.h"
#include "util/DisplayStringUtil.h"

void RecipeSheet::showRecipe(const ItemInfoRecipe& recipe, QString (*dateForm)(const QDateTime&)) {
  Ref<ItemInfo> made = recipe.makeItemInfo();
  ftfName->setText(made->name);
  tfType->setText(ItemInfoUtil::getJapaneseTypeName(*made));
  tfNum->setText(QString::number(UserData::viewer()->countItem(made->id)));
  tfNeedLevel->setText(recipe.needLevel() == 0 ? "ー" : QString::number(recipe.needLevel()));
  tfAtelierLevel->setText(QString::number(recipe.unlockLevel));
  tfPrice->setText(QString::number(recipe.needTolmi) + "T");
  tfTime->setText(DisplayStringUtil::time(recipe.reduceNeedMin()));
  tfExp->setText(DisplayStringUtil::increaseAndDecreaseValue(recipe.addExp));
  tfAlert->setText(MakeRules::shortfall(recipe));
  // The text below is set even when this hides it, so dateForm is also called with an invalid end
  // date for a recipe without a season.
  tfGentei->setVisible(recipe.startDate.isValid() && recipe.endDate.isValid());
  tfGentei->setText(dateForm(recipe.endDate) + "まで限定");
}
