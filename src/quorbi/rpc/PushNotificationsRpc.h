#pragma once

#include "quorbi/rpc/QuorbiRpc.h"

/// Messages that reach the player while he doesn't play.
class PushNotificationsRpc : public QuorbiRpc {
 public:
  QString name() const override { return "pushNotifications"; }
};
