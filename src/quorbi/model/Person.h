#pragma once

#include "platform/base/Record.h"

/// A player's account on the platform, apart from any game.
struct Person : Object {
  QString id;
  QString displayName;
  QString email;
  // The accounts elsewhere that are linked to it; empty when there is none.
  QString twitterId, mixiId, facebookId, appleJwtSub;
  bool regist = false;  // a registered member of the platform's web site
  bool test = false;
  QString twitterName, mixiName, facebookName;
  bool enableClientLogout = false;
  std::map<QString, QString> socialImages;  // addresses of pictures, by provider
  FIELDS(id, displayName, email, twitterId, mixiId, facebookId, appleJwtSub, regist, test,
         twitterName, mixiName, facebookName, enableClientLogout, socialImages)

  bool mixiLogin() const { return !mixiId.isEmpty(); }
  bool facebookLogin() const { return !facebookId.isEmpty(); }
  bool twitterLogin() const { return !twitterId.isEmpty(); }
  bool appleLogin() const { return !appleJwtSub.isEmpty(); }
  bool emailLogin() const { return !email.isEmpty(); }
  bool isConnectedSns() const { return mixiLogin() || twitterLogin() || appleLogin(); }
  bool isQuorbiLogin() const { return isConnectedSns() || emailLogin(); }

  /// Nobody is without an id.
  bool readJson(const QJsonValue& json) { return Json::readFields(json, *this) && !id.isEmpty(); }
  QJsonValue toJson() const { return Json::fields(*this); }
};
