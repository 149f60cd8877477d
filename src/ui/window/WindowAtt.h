#pragma once

#include "async/Future.h"
#include "zel/display/MSprite.h"

/// Explains why the system is about to ask whether the game may track the player, and has it asked.
/// Only phones that ask have it, and only once.
class WindowAtt : public MSprite {
 public:
  /// Completes when the player has gone on; at once when there is nothing to explain.
  static Future<> showIfNeed(Container& container);
  static bool isNeedShow();

 protected:
  void setUp() override;

 private:
  void next();

  Completer<> passed_;
};
