/*
 * Fetches the layouts anew and compares one slot with what the player saw there, telling him if
 * they differ.
 */
#include "scenes/deco/slots/RoomLayoutHolder.h"

#include "platform/base/App.h"
#include "service/Services.h"
#include "service/deco/DecoService.h"
#include "ui/dialog/TamveloDialog.h"
#include "util/waiting/HandleFutureUtil.h"

Future<bool> RoomLayoutHolder::isStill(const Ref<RoomLayout>& seen, int index, bool isParty) {
  auto compare = [=](const Ref<RoomLayouts>& all) {
    Ref<RoomLayout> now = all->at(isParty, index);
    // Two filled slots are the same if their times of saving agree, two empty ones always; filled
    // against empty counts as changed.
    bool isSame = now && seen ? now->saved == seen->saved : !now && !seen;
    if (!isSame) {
      TamveloDialog::showAlert("", slotLabel(index) +
                                       "の内容が変わっています。もう一度たしかめてください。");
    }
    return isSame;
  };
  return HandleFutureUtil::syncNormal($deco().getLayouts(/*anew=*/true)).chain(app(), compare);
}
