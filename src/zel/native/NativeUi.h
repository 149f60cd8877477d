#pragma once

#include "async/Future.h"

/// The device's own message boxes; on the desktop the framework's, whose buttons always say the
/// same. Neither future ever fails.
class NativeUi {
 public:
  NativeUi() = delete;

  /// Completes once the player has closed it.
  static Future<> showAlert(const QString& title, const QString& message,
                            const QString& buttonLabel = "OK");
  /// True only when the player chose yes.
  static Future<bool> showQuestionDialog(const QString& title, const QString& message,
                                         const QString& labelYes = "はい",
                                         const QString& labelNo = "いいえ");
};
