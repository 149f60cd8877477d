#pragma once

#include "quorbi/rpc/QuorbiRpc.h"

/// Posts to the player's linked mixi account.
class MixiRpc : public QuorbiRpc {
 public:
  QString name() const override { return "mixiGraph"; }

  /// The picture is an address, and may be missing.
  Future<> postMixiVoice(const QString& message, const QString& imageUrl = {}) {
    if (imageUrl.isEmpty()) return call("postMixiVoice", message);
    return call("postMixiVoice", message, imageUrl);
  }
};
