#pragma once

#include <QString>

/// What each valentine guest says of a party, by how he liked it.
class GuestSpeech {
 public:
  GuestSpeech() = delete;

  /// Up to five short lines; "no_text" for a guest or a grade that isn't known.
  static QString getText(int guestId, int satisfied);
};
