#pragma once

#include "platform/display/Container.h"

class CertInfo;

/// Tells a player below level 8 which certificate to aim at next, and what it brings.
class BeginnerNavi {
 public:
  BeginnerNavi() = delete;

  /// Nothing during the opening tutorial, or when none is left.
  static void show(const Ref<Container>& scene, double y = 10);
  /// Before its time, when the counters come: it lies where they do.
  static void hide(const Container& scene);

 private:
  static QString goalLine(const CertInfo& cert);
  static QString rewardLine(const CertInfo& cert);
};
