#pragma once

#include "model/reward/CertInfo.h"

/// The certificates at which a beginner is pointed: those of two fixed lists that have appeared and
/// that he doesn't have yet.
class BeginnerCerts {
 public:
  BeginnerCerts() = delete;
  using Certs = std::vector<Ref<CertInfo>>;

  static Certs certsAtNowWorking() { return stillOpen({92, 93, 18, 19, 20}); }
  static Certs certsAtAllways() { return stillOpen({50, 51, 52, 53, 54, 55, 56, 57}); }

 private:
  static Certs stillOpen(std::initializer_list<int> ids);
};
