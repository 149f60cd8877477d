#pragma once

#include "model/UserData.h"

/// What the screens ask about certificates.
// To come: the rest, and the other conditions.
class CertUtil {
 public:
  CertUtil() = delete;

  static bool hasCert(int id) { return UserData::viewer()->certs.get(id); }
  /// How often a job has yet to be done for it; -1 for other conditions.
  static int getRestCount(const CertInfo& cert);
  /// What has to be collected for it.
  static std::vector<Ref<Item>> getNeedItem(const CertInfo& cert);
};
