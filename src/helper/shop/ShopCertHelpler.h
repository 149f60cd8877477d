#pragma once

#include "model/CertInfo.h"

/// For each item the certificate that it would bring nearer, of those that the player lacks.
class ShopCertHelpler {
 public:
  /// Null when there is none.
  Ref<CertInfo> getCertByItemId(int /*itemId*/) const { return nullptr; }  // To come.
};
