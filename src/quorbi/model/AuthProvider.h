#pragma once

#include "platform/base/Record.h"

/// A way to sign in, as the account service lists it: "twitter", "mixi", "facebook", "apple" or
/// "email".
struct AuthProvider {
  QString name;
  QString url;  // the page that links it to the account; it holds the present auth token
  bool authorized = false;
  QString forgotUrl;
  FIELDS(name, url, authorized, forgotUrl)
};
