#pragma once

#include "model/guest/PartyEventInfo.h"

/// How likely one guest is to come to a room.
struct GuestVisitWeight {
  Ref<PartyEventGuestInfo> guest;
  int weight = 0;

  Ref<GuestInfo> guestInfo() const { return GuestInfo::getGuestById(guest->guestId); }
};

/// What a party room is worth, and whom it attracts.
class GuestRoomStatus : public Object {
 public:
  std::vector<GuestVisitWeight> visitWeights;  // in the order of the event's guests
  int totalWeight = 0;
  std::map<QString, int> paramValues;

  int getParamValue(const QString& key) const;
  /// The highest total first.
  std::vector<QString> getSortedKeys() const;
  const GuestVisitWeight* getVisitWeight(int guestId) const;  // or null

  QString toString() const override;
};
