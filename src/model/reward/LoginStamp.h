#pragma once

#include "platform/base/Record.h"

/// How far the player has come in one login campaign. On the wire: [campaign, stamps, last one].
class LoginStamp : public Object {
 public:
  int loginCampaignId = 0;
  int days = 0;    // stamps so far
  QDateTime date;  // of the last one; none before the first
  LIST_FIELDS(loginCampaignId, days, date)

  /// He hasn't had today's stamp.
  bool firstLogin() const;
};
