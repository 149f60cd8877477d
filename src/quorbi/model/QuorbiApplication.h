#pragma once

#include "quorbi/model/AdRatio.h"

/// What the platform knows of this game.
struct QuorbiApplication : Object {
  QString id, name, iconUrl, url;
  AdRatio ad;
  std::map<QString, QString> optional;  // named settings, for the ads most of all
  FIELDS(id, name, iconUrl, url, ad, optional)
};
