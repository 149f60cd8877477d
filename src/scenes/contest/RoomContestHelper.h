#pragma once

#include "model/Master.h"

/// The contest of photos of rooms.
class RoomContestHelper {
 public:
  RoomContestHelper() = delete;

  /// The photo that a link into the game asked for; empty for none.
  static inline QString showPhotoKeyString;

  static bool isInPeriod() { return Master::getCurrentRoomContest() != nullptr; }
  /// The player should be reminded of the present for looking at photos.
  static bool isNeedShowPopup() { return false; }  // To come.
};
