#pragma once

#include "model/CertInfo.h"
#include "model/UserData.h"

/// Tells which certificates the player has just achieved, once for each change.
class AchiveCertSignal : public Signal<const std::vector<Ref<CertInfo>>&> {
 public:
  /// Screens listen while they are in front.
  static AchiveCertSignal& instance() {
    static auto* signal = new AchiveCertSignal;
    return *signal;
  }

  /// Follows this record from now on.
  static void initialize(const Ref<UserData>&) {}  // To come.
};
