#pragma once

#include "ui/dialog/TamveloDialog.h"
#include "util/TransitSceneUtil.h"

/// For screens that can't go on, while the game can.
class HandleErrorHelper {
 public:
  HandleErrorHelper() = delete;

  /// Home once the player has closed the message.
  static void showErrorAndTransitHome(const QString& message, const QString& title = "エラー") {
    TamveloDialog::showAlert(title, message).then(make<Object>().get(), [] {
      TransitSceneUtil::transitHome();
    });
  }
};
