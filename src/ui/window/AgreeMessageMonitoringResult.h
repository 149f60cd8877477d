#pragma once

/// Whether the player agrees that what he writes to others may be read by the operator.
struct AgreeMessageMonitoringResult {
  bool agreed = false;
  bool isChanged = false;         // the server has to be told
  bool noNeedMonitoring = false;  // there is nothing to read

  /// He may go on sending.
  bool available() const { return agreed || noNeedMonitoring; }
};
