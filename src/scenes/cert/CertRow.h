#pragma once

#include "model/reward/CertInfo.h"

/// How every list shows a certificate: icon, name, reward, what it takes, and its king points.
class CertRow {
 public:
  CertRow() = delete;

  /// Of a list with the id "list".
  static QString listLayout(double width);
  /// Its record, which holds the certificate as "cert".
  static Value of(const Ref<CertInfo>& cert, const QString& rest = "");
};
