#pragma once

#include "model/UserData.h"

/// What the screens ask about certificates.
// To come: all but this.
class CertUtil {
 public:
  CertUtil() = delete;

  static bool hasCert(int id) { return UserData::viewer()->certs.get(id); }
};
