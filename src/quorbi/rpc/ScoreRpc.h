#pragma once

#include "quorbi/rpc/QuorbiRpc.h"

/// The platform's scores and rankings.
class ScoreRpc : public QuorbiRpc {
 public:
  QString name() const override { return "score2"; }
};
