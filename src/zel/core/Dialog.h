#pragma once

#include "async/Future.h"
#include "platform/base/Error.h"

struct DialogOptions {
  bool modal = true;
  double offsetX = 0, offsetY = 0;  // from the middle of the screen
  // Art in place of the framework's, such as "shop.svg#window".
  QString windowArt, okArt, cancelArt;
};

/// The framework's own message boxes, for where the device has none. They show above the game; the
/// futures complete once the box has closed. Game screens show the game's own windows instead.
class Dialog {
 public:
  Dialog() = delete;

  static Future<> alert(const QString& title, const QString& message,
                        const DialogOptions& options = {});
  /// True for OK.
  static Future<bool> confirm(const QString& title, const QString& message,
                              const DialogOptions& options = {});
  static Future<> error(const QString& message, const Error& error);

  /// Closes all that are open, as if cancelled; or so that nobody hears of it. False when there is
  /// none.
  static bool closeAll(bool executeCallback = true);
};
