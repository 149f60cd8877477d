#pragma once

#include "quorbi/rpc/QuorbiRpc.h"

/// Posts to the player's linked mixi account.
class MixiRpc : public QuorbiRpc {
 public:
  QString name() const override { return "mixiGraph"; }
};
