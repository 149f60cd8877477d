#pragma once

#include <map>

#include "model/reward/CertInfo.h"

/// For each item the certificate that it would bring nearer, of those that the player lacks: the
/// one that had the fewest items left when this was made.
class ShopCertHelpler {
 public:
  /// Certificates for all items of a shop level take part only when allowed.
  explicit ShopCertHelpler(bool allowShopLevelItems = false);

  /// Null when there is none, or when he has got it since.
  Ref<CertInfo> getCertByItemId(int itemId) const;

 private:
  struct Hint {
    Ref<CertInfo> cert;
    int rest;
  };
  std::map<int, Hint> hints_;
};
