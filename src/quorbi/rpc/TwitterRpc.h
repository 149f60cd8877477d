#pragma once

#include "quorbi/rpc/QuorbiRpc.h"

/// Posts to the player's linked Twitter account.
class TwitterRpc : public QuorbiRpc {
 public:
  QString name() const override { return "twitter"; }
};
