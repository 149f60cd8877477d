#pragma once

#include "quorbi/rpc/QuorbiRpc.h"

/// The platform's service for trying out calls.
class JsonRpcTestRpc : public QuorbiRpc {
 public:
  QString name() const override { return "jsonRpcTest"; }
};
