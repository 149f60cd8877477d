#pragma once

#include <QString>

/// The contest of photos of rooms.
class RoomContestHelper {
 public:
  RoomContestHelper() = delete;

  /// The photo that a link into the game asked for; empty for none.
  static inline QString showPhotoKeyString;

  /// The player should be reminded of the present for looking at photos.
  static bool isNeedShowPopup() { return false; }  // To come.
};
