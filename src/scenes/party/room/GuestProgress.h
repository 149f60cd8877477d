#pragma once

#include "model/guest/Guest.h"

/// What a guest's meter shows around a party.
struct GuestProgress {
  int level = 0;
  int value = 0, max = 0;  // 100 of 100 at his top level
  bool isMax = false;

  /// The record is the one that the server has sent after the party, with what that has changed.
  static GuestProgress before(const Guest& guest);
  static GuestProgress after(const Guest& guest);
  static GuestChangeValues changeOf(const Guest& guest) {
    return guest.changeValues.value_or(GuestChangeValues());
  }
  /// He hasn't come before in the event that the player looks at.
  static bool isNewcomer(int guestId);
};
