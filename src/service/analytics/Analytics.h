#pragma once

class CertInfo;

/// Tells the service that counts what players do.
class Analytics {
 public:
  Analytics() = delete;

  static void logGetCert(const CertInfo&) {}  // To come.
};
