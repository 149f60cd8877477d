#pragma once

#include "platform/base/Record.h"

/// Of what the player wants to be told by push notifications.
struct NotificationConfig {
  std::map<QString, QString> tokenMap;  // device name to the push token registered for it
  bool workEnd = false, present = false, information = false, friendRequest = false;
  bool makeItemEnd = false, reminder = false;
  FIELDS(tokenMap, workEnd, present, information, friendRequest, makeItemEnd, reminder)

  bool isEnableNotification() const {
    return workEnd || present || information || friendRequest || makeItemEnd || reminder;
  }
};

/// What the player accepts from others. Goes both ways.
struct ActionRestriction {
  int presentMinLevel = 1;
  int friendRequestMinLevel = 1;
  int accessBlockNum = 10;  // blocked by that many players, another one is kept out
  FIELDS(presentMinLevel, friendRequestMinLevel, accessBlockNum)
};

/// What the player has done in all his time.
struct Counter {
  int eatSelf = 0, bathSelf = 0, strokeSelf = 0;
  int stroked = 0;  // by others
  int wishPresent = 0;
  FIELDS(eatSelf, bathSelf, strokeSelf, stroked, wishPresent)
};
