#pragma once

#include <functional>

#include "quorbi/model/QuorbiApplication.h"

/// What the platform client has to know of the game that it serves, and what it asks of it. The
/// game fills it in at its start.
struct Setting {
  bool development = false;
  int versionNumber = 149;  // the build's internal version
  QString id;               // the game's name on the platform
  QString name;             // and for players
  /// Holds until the platform's own record is known.
  Ref<QuorbiApplication> defaultApplication;

  QString appleId;
  QString gcmProjectNumber;
  QString admobPublisherId;
  QString admobBannerUnitIdForAndroid, admobBannerUnitIdForIos;
  QString admobAdaptiveBannerId;

  /// The player's id in the game; empty until his record is loaded.
  std::function<QString()> userId = [] { return QString(); };
  /// The server may be down, and the first calls wait for `Quorbi::begin`.
  bool waits = false;
  /// The game is about to send the player to the browser, and mustn't end while he is there.
  std::function<void()> blockTerminationOnce = [] {};
  /// Takes the application's named settings as soon as they are known from the last run.
  std::function<void(const std::map<QString, QString>&)> configureAds = [](const auto&) {};
};
