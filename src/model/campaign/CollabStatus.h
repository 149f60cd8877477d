#pragma once

#include "quorbi/util/BitSet.h"

/// How far the player has come in a collaboration with another game. Each set goes by the ids of
/// the rewards.
class CollabStatus : public Object {
 public:
  BitSet status;         // he has done here what a reward in the other game asks for
  BitSet otherRewarded;  // he has got it there
  BitSet selfRewarded;   // he has got a reward here
  FIELDS(status, otherRewarded, selfRewarded)
};
