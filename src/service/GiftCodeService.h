/*
 * Sends a gift code to the server as a change, and marks this service's requests as secret.
 */
#pragma once

#include "service/AbstractService.h"

/// Codes that bring a present.
class GiftCodeService : public AbstractService {
 public:
  QString name() const override { return "giftCode"; }

  Changes activate(const QString& code) { return changeOnce("activate", orEmpty(code)); }

 protected:
  bool isSecret(const JsonRpcRequest&) const override { return true; }
};
