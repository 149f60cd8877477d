#pragma once

#include <QString>

/// The names under which device files hold the game's records. Players have files with them: they
/// never change.
class RecordAliases {
 public:
  RecordAliases() = delete;

  /// All but those of the item catalogue. Call it once, at the start.
  static void registerAll() {
    const QString folder = "jp.co.tolmi.tamvelo.model.";
    registerPlayer(folder);
    registerActivities(folder);
    registerTables(folder);
    registerCampaigns(folder);
    registerParties(folder);
  }

 private:
  // In a file each, since they take long to compile.
  static void registerPlayer(const QString& folder);
  static void registerActivities(const QString& folder);
  static void registerTables(const QString& folder);
  static void registerCampaigns(const QString& folder);
  static void registerParties(const QString& folder);
};
