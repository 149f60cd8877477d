#pragma once

#include "quorbi/rpc/QuorbiRpc.h"

/// Posts to the player's linked Facebook account.
class FacebookRpc : public QuorbiRpc {
 public:
  QString name() const override { return "facebookGraph"; }
};
