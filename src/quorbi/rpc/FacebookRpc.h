#pragma once

#include "quorbi/rpc/QuorbiRpc.h"

/// Posts to the player's linked Facebook account.
class FacebookRpc : public QuorbiRpc {
 public:
  QString name() const override { return "facebookGraph"; }

  /// The picture is an address, and may be missing.
  Future<> publishMessage(const QString& message, const QString& imageUrl = {}) {
    if (imageUrl.isEmpty()) return call("publishMessage", message);
    return call("publishPhoto", message, imageUrl);
  }
};
