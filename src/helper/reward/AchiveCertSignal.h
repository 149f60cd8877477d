#pragma once

#include "model/CertInfo.h"
#include "model/UserData.h"

/// Tells which certificates the player has just achieved, once for each change.
class AchiveCertSignal {
 public:
  AchiveCertSignal() = delete;

  /// Follows this record from now on. Nobody awards certificates yet.
  static void initialize(const Ref<UserData>&) {}
};
