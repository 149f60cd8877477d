#pragma once

#include "zel/display/MSprite.h"

/// Offers to turn push notifications on. The caller darkens the screen behind it if he likes.
class NotificationConfigWin : public MSprite {
 public:
  Signal<> sigClose;  // it has gone; the server may not know yet

  /// Turns them on without asking, where the system doesn't want to be asked.
  static void turnOn();

 protected:
  void setUp() override;

 private:
  void close();
};
