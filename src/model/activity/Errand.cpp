/*
 * Compares an errand held by a screen with the clock and the player's record.
 */
#include "model/activity/Errand.h"

#include "model/player/UserData.h"
#include "zel/time/GameClock.h"

bool Errand::isOver() const {
  // The comparison covers the end too, so an errand whose time was changed is also over.
  return (end.isValid() && end <= GameClock::now()) || *this != UserData::viewer()->errand();
}
