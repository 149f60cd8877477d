#pragma once

#include "model/WireList.h"

/// How far the player has come in one login campaign. On the wire: [campaign, stamps, last one].
class LoginStamp : public Object {
 public:
  int loginCampaignId = 0;
  int days = 0;    // stamps so far
  QDateTime date;  // of the last one; none before the first
  FIELDS(loginCampaignId, days, date)

  bool readJson(const QJsonValue& json) { return readWireList(json, loginCampaignId, days, date); }

  /// He hasn't had today's stamp.
  bool firstLogin() const;
};
