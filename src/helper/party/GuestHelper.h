#pragma once

#include "model/guest/Guest.h"
#include "model/guest/GuestInfo.h"
#include "service/LoaderService.h"
#include "service/Services.h"

/// What the screens with guests in them share.
class GuestHelper {
 public:
  GuestHelper() = delete;

  /// The one to whom the player talks, at a party or in the guest's own room; else null.
  static Ref<Guest> currentGuest() { return nullptr; }  // To come.

  static Ref<Loader> createGuestLoader(const GuestInfo& guestInfo) {
    return $loader().createCharaLoader("guest_" + guestInfo.charaSwf);
  }
};
