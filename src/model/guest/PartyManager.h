#pragma once

#include "model/guest/PartyEventInfo.h"

/// The table of party events and their guests. Parties are no longer held: all events are past
/// ones, and the player looks back on them (`PartyEventInfoLocator`).
class PartyManager : public Object {
 public:
  int version = 0;
  std::vector<Ref<PartyEventInfo>> partyEvents;  // each at the place of its id
  std::vector<Ref<GuestInfo>> guestInfoList;     // the same
  std::vector<Ref<GuestLevelInfo>> guestLevels;  // from level 1 on
  QString scriptInfoFile;                        // where all guests' scripts are
  FIELDS(version, partyEvents, guestInfoList, guestLevels, scriptInfoFile)

  bool readJson(const QJsonValue& json);

  // Null when there is none.
  Ref<PartyEventInfo> getCurrentEventInfo(const QDateTime& /*date*/ = {}) const { return nullptr; }
  Ref<PartyEventInfo> getEventInfoById(int id) const;
  Ref<GuestInfo> getGuestInfoById(int id) const;
  Ref<GuestInfo> getGuestInfoBySwfName(const QString& name) const;
  Ref<GuestLevelInfo> getGuestLevelInfo(int level) const;
};
