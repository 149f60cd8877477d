#pragma once

#include "model/activity/MakeItem.h"

class AtelierScene;

/// What the atelier was making is ready: tells the player, wherever he is.
class AtelierSignalHandler {
 public:
  AtelierSignalHandler() = delete;

  /// The atelier while it is in front. It sets and clears this itself, and then shows the result in
  /// place of a toast.
  static inline WeakRef<AtelierScene> atelierScene;

  static void handle(const MakeItem& makeItem);
};
