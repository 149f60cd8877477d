#pragma once

#include "async/Futures.h"

class ChangeValues;

/// A video takes some of the creature's fatigue away, every few hours.
class FatigueFreeRecoveryHelper {
 public:
  FatigueFreeRecoveryHelper() = delete;

  /// Plays it and tells what came of it, or says from when it can be had again. Null when nothing
  /// was recovered; never fails.
  static Future<Ref<ChangeValues>> freeRecovery();
};
