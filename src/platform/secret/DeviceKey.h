#pragma once

#include <QByteArray>

#include "platform/base/Result.h"

/// The key with which this device locks what the game keeps secret. It is made at random at the
/// first use and never leaves the device. The system's secret store keeps it where there is one,
/// and otherwise two files that their owner alone can read. So do these for a game with a server of
/// its own, whose folder its player may take to another machine, desktop or keyring.
class DeviceKey {
 public:
  DeviceKey() = delete;

  /// An error when the key exists but is out of reach, such as in a store that stayed locked. No
  /// second key is made then, since what the first one locked would be lost.
  static Result<QByteArray> get();
  /// Forgets a key that is out of reach, and with it all that it has locked, so that `get` makes
  /// another. The system's store keeps it, for whoever has a copy of the folder.
  static void giveUp();
};
