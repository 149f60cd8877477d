#pragma once

#include "model/CertInfo.h"

/// Shows one certificate.
// To come.
class ShowCertTask {
 public:
  /// The one that is being awarded right now, or null.
  static inline Ref<CertInfo> currentCertInfo;
};
