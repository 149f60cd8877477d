/*
 * Shows a toast with a sound for something that has just ended.
 */
#include "helper/companion/EndNotice.h"

#include "ui/toast/Toast.h"
#include "zel/sound/SeAssets.h"
#include "zel/sound/XSoundManager.h"
#include "zel/time/GameClock.h"

EndNotice* EndNotice::get() {
  static auto* one = new PerProgram<Ref<EndNotice>>(make<EndNotice>());
  return one->get();
}

void EndNotice::tell(const QDateTime& endDate, const QString& words, double seconds) {
  // An end 59 seconds ago still passes, one 60 seconds ago doesn't; an end in the future gives a
  // negative difference and passes.
  if (!endDate.isValid() || endDate.secsTo(GameClock::now()) >= 60) return;
  Toast::show(words, seconds);
  XSoundManager::playSe(SeAssets::getXSound("sys_exp"));
}
