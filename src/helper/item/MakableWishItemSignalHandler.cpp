#include "helper/item/MakableWishItemSignalHandler.h"

#include "ui/toast/Toast.h"
#include "zel/sound/SeAssets.h"
#include "zel/sound/XSoundManager.h"

void MakableWishItemSignalHandler::showToast() {
  if (makable_->empty()) return;
  for (const auto& recipe : std::exchange(*makable_, {})) {
    Toast::show(recipe->name + "が製造できます", 2.5);
  }
  XSoundManager::playSe(SeAssets::getXSound("sys_exp"));
}
