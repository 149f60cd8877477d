#pragma once

#include "quorbi/rpc/QuorbiRpc.h"

/// The platform's news about its games.
class InformationRpc : public QuorbiRpc {
 public:
  QString name() const override { return "information"; }
};
