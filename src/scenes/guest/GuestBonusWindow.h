#pragma once

#include "async/Future.h"
#include "model/guest/Guest.h"

class Container;
class GetItemWindow;

/// Tells that a guest gives more of his first present from now on. He must have one.
class GuestBonusWindow {
 public:
  GuestBonusWindow() = delete;

  /// Without a button, and not yet placed.
  static Ref<GetItemWindow> createWindow(const GuestBonus& bonus, const Guest& guest,
                                         const QString& title);
  /// Slides in, and leaves on a tap on the stage. Completes when it has gone.
  static Future<> show(const Ref<Container>& container, const GuestBonus& bonus, const Guest& guest,
                       const QString& title, double offsetX = 0);
};
