#pragma once

#include <functional>

#include "async/Future.h"
#include "model/PlayerSettings.h"
#include "zel/display/MSprite.h"

/// Offers to turn push notifications on. The caller darkens the screen behind it if he likes.
class NotificationConfigWin : public MSprite {
 public:
  Signal<> sigClose;  // it has gone; the server may not know yet

  /// Who tells the server. Until there is someone, the player hears that it failed.
  using Update = std::function<Future<>(const NotificationConfig&)>;
  static void setUpdate(Update update);
  /// Turns them on without asking, where the system doesn't want to be asked.
  static void turnOn();

 protected:
  void setUp() override;

 private:
  void close();
};
