#pragma once

#include <QMap>
#include <QStringList>

#include "platform/files/Files.h"
#include "quorbi/model/Setting.h"

/// What the platform, the ads and the stores must know of this game. The ids and keys that nobody
/// else may have come from a settings file on the device, a JSON object with the names of these
/// fields; what it lacks is empty, and the services that need it stay off.
struct TamveloSetting : Setting {
  QString admobAccountId, admobAppOpenAdId;
  /// By pattern and system, such as "all_android" or "dev_ios".
  QMap<QString, QString> admobInterstitialIds, admobRewardIds;
  QStringList admobTestDevices;
  /// Without a host, the game's own server plays the offerwall.
  struct Offerwall {
    QString host, iosToken, androidToken, nonIncentiveToken;
    bool staging = false;  // never in a build that players have
    QString stagingHost, stagingToken;
    FIELDS(host, iosToken, androidToken, nonIncentiveToken, staging, stagingHost, stagingToken)
  } offerwall;
  QString appsFlyerDevKey;
  // The players who are the game's developers, for builds that players have and for others.
  QStringList developers, testDevelopers;

  static const TamveloSetting& current();
  /// Once, before anything reads it. Without a file the fields have their standing values.
  static void load(const File& file);
};
