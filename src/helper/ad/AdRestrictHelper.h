#pragma once

/// Which kinds of advertisements are switched off for this device or player.
class AdRestrictHelper {
 public:
  AdRestrictHelper() = delete;

  /// Fetches the list for devices; nobody waits for it. Without a network to advertise for, there
  /// is nothing to switch off yet.
  static void loadDeviceDisableAd() {}
};
