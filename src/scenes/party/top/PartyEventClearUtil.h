#pragma once

#include "async/Future.h"
#include "quorbi/util/BitSet.h"

/// Which step towards a complete party event the player is to be congratulated on. The server keeps
/// what he has been told, so each comes once.
class PartyEventClearUtil {
 public:
  PartyEventClearUtil() = delete;

  /// Shows the one that is due above all screens, if any, and completes when it is over.
  static Future<> announce();
  /// A `FutureTask`; null when none is due, or when there is no event in which to note it.
  static const ClassInfo* getTaskClass();

  struct Completion {
    bool guests, items, certs;
  };
  static const ClassInfo* dueTask(Completion done, const BitSet& told);
};
