#pragma once

#include "quorbi/rpc/QuorbiRestAPI.h"

/// The platform's store for data of a game.
class AppDataAPI : public QuorbiRestAPI {
 public:
  QString name() const override { return "appData"; }
};
