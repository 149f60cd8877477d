#pragma once

#include <QStringList>

#include "platform/files/Files.h"
#include "quorbi/model/Setting.h"

/// What the platform, the ads and the stores must know of this game. The ids and keys that nobody
/// else may have come from a settings file on the device, a JSON object with the names of these
/// fields; what it lacks is empty, and the services that need it stay off.
struct TamveloSetting : Setting {
  QString admobAccountId, admobAppOpenAdId;
  QString appsFlyerDevKey;
  // The players who are the game's developers, for builds that players have and for others.
  QStringList developers, testDevelopers;

  static const TamveloSetting& current();
  /// Once, before anything reads it. Without a file the fields have their standing values.
  static void load(const File& file);
};
