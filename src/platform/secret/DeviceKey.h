#pragma once

#include <QByteArray>

#include "platform/base/Result.h"

/// The key with which this device locks what the game keeps secret. It is made at random at the
/// first use and never leaves the device. The system's secret store keeps it where there is one,
/// and otherwise two files that their owner alone can read.
class DeviceKey {
 public:
  DeviceKey() = delete;

  /// An error when the key exists but is out of reach, such as in a store that stayed locked. No
  /// second key is made then, since what the first one locked would be lost.
  static Result<QByteArray> get();
};
