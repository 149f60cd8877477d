/*
 * Reports a finished product through the open atelier scene or, without one, by a toast, a sound
 * and a fresh balloon on the global tab.
 */
#include "helper/item/AtelierSignalHandler.h"

#include "scenes/atelier/AtelierScene.h"
#include "ui/GlobalTab.h"
#include "ui/toast/Toast.h"
#include "zel/sound/SeAssets.h"
#include "zel/sound/XSoundManager.h"

void AtelierSignalHandler::handle(const MakeItem& makeItem) {
  if (auto atelier = atelierScene.lock()) return atelier->transitCompleteMode();
  Ref<ItemInfoRecipe> recipe = makeItem.recipeInfo();
  Ref<ItemInfo> product = recipe ? recipe->makeItemInfo() : nullptr;
  // A recipe or product that can't be found ends this silently, before product->name is read.
  if (!product) return;
  Toast::show(product->name + "の製造が完了しました", 3);
  XSoundManager::playSe(SeAssets::getXSound("sys_exp"));
  GlobalTab::instance().refreshBalloon();
}
