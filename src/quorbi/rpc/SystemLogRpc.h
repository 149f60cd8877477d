#pragma once

#include "quorbi/rpc/QuorbiRpc.h"

/// The platform's log of what goes wrong in its games.
class SystemLogRpc : public QuorbiRpc {
 public:
  QString name() const override { return "systemLog"; }
};
