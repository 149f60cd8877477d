#pragma once

#include <QString>

class CertInfo;

/// What the lists of certificates show.
class CertHelper {
 public:
  CertHelper() = delete;

  /// How much is left to do, such as "残り3個".
  static QString getRestText(const CertInfo&, bool /*showAchieved*/) { return ""; }  // To come.
};
