#pragma once

#include "platform/base/Record.h"

/// The table of parties and their guests. Most of it is kept as the server sends it; whoever shows
/// it reads it.
class PartyManager : public Object {
 public:
  int version = 0;
  Value partyEvents, guestInfoList, guestLevels;  // each at the place of its number
  QString scriptInfoFile;                         // where all guests' scripts are
  FIELDS(version, partyEvents, guestInfoList, guestLevels, scriptInfoFile)

  /// Where a guest's scripts begin in that file, and how long they are; nothing when it has none.
  Value scriptInfoPositions(int guestId) const {
    return guestInfoList[guestId]["scriptInfoPositions"];
  }
};
