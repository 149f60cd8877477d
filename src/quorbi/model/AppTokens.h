#pragma once

#include "platform/base/Record.h"

/// The keys to the player's account. Nobody but the platform's own servers may see them.
struct AppTokens : Object {
  QString authToken;     // stands for the account as a whole
  QString accessToken;   // goes out with every authorised call
  QString refreshToken;  // buys new ones when that has expired
  std::vector<Value> authorizedProviders;
  FIELDS(authToken, accessToken, refreshToken, authorizedProviders)

  /// An answer without usable tokens must not take the place of good ones.
  bool readJson(const QJsonValue& json) {
    return Json::readFields(json, *this) && !accessToken.isEmpty() && !refreshToken.isEmpty();
  }
  QJsonValue toJson() const { return Json::fields(*this); }
};
