#pragma once

#include "model/guest/GuestInfo.h"

/// A present that a guest offers after a party.
class GuestGiftItem : public Item {
 public:
  int guestId = GuestInfo::ID_NO_GUEST;

  Ref<GuestInfo> guestInfo() const { return GuestInfo::getGuestById(guestId); }
};
