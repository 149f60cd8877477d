#pragma once

#include "ui/popup/Popup.h"

/// A queue of popups that want the player's attention. Loading screens put them in; rooms and jobs
/// take the next one out, and never two within 40 seconds. It outlives every screen.
///
///     if (PopupManager::isNeedShow()) PopupManager::showNextPopup().then(this, &MyRoom::goOn);
class PopupManager {
 public:
  PopupManager() = delete;

  static void addPopup(const Ref<Popup>& popup);
  static void removeAllPopup();
  static int num();

  /// There is one, and the last is long enough ago.
  static bool isNeedShow();
  /// The one that waits longest; completes at once when there is none.
  static Future<> showNextPopup();
};
