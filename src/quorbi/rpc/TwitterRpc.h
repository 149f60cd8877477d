#pragma once

#include "quorbi/rpc/QuorbiRpc.h"

/// Posts to the player's linked Twitter account.
class TwitterRpc : public QuorbiRpc {
 public:
  QString name() const override { return "twitter"; }

  /// The picture is an address, and may be missing.
  Future<> updateStatus(const QString& status, const QString& imageUrl = {}) {
    if (imageUrl.isEmpty()) return call("updateStatus", status);
    return call("updateStatusWithMedia", status, imageUrl);
  }
};
