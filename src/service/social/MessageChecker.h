#pragma once

#include "async/Future.h"
#include "model/player/PerPlayer.h"
#include "model/social/Message.h"

/// Looks for mail, and tells the screens that show a badge for it. It never shows a failure.
class MessageChecker : public Object {
 public:
  static MessageChecker& instance();

  /// For a screen that opens; it does nothing within 10 minutes of the last check.
  void start();
  /// Asks the server now.
  Future<SharedMessages> forceCheck() { return check(true); }

  /// The whole inbox, after each check that succeeds.
  Signal<const Messages&> sigNewArrival;

 private:
  Future<SharedMessages> check(bool noCache);

  PerPlayerAndRun<bool> hasChecked_;  // the inbox is as short-lived
};
