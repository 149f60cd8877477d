#pragma once

#include "platform/base/Record.h"

/// What a player is called on social services; empty where he isn't linked.
struct SocialNames {
  QString twitter, facebook, mixi;
  FIELDS(twitter, facebook, mixi)
};
