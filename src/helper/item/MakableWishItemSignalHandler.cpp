/*
 * Announces with toasts and one sound the wished recipes that can still be made.
 */
#include "helper/item/MakableWishItemSignalHandler.h"

#include "model/player/UserData.h"
#include "ui/toast/Toast.h"
#include "zel/sound/SeAssets.h"
#include "zel/sound/XSoundManager.h"

void MakableWishItemSignalHandler::showToast() {
  // He may have used the materials meanwhile.
  std::erase_if(*makable_,
                [](const auto& recipe) { return !UserData::viewer()->isMakable(*recipe); });
  if (makable_->empty()) return;
  // The exchange empties the store before the first toast, so a second call finds nothing to tell.
  for (const auto& recipe : std::exchange(*makable_, {})) {
    Toast::show(recipe->name + "が製造できます", 2.5);
  }
  XSoundManager::playSe(SeAssets::getXSound("sys_exp"));
}
