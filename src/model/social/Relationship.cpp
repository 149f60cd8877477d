/*
 * A target can be stroked once its date is reached, or when it has none.
 */
#include "model/social/Relationship.h"

#include "zel/time/GameClock.h"

bool Relationship::isStrokeable() const {
  return !nextStrokeable.isValid() || nextStrokeable <= GameClock::now();
}
