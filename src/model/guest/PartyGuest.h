#pragma once

#include "model/Item.h"

/// A guest at the player's party.
class PartyGuest : public Object {
 public:
  int guestId = 0;
  QDateTime comeDate;
  std::vector<Ref<Item>> giftCandidates;
  int satisfied = 0;       // a grade; the more, the happier
  int satisfiedScore = 0;  // from which that follows, and its parts:
  int baseScore = 0, themePointScore = 0, parameterScore = 0, interestScore = 0, partyNameScore = 0;
  int partyEventExp = 0;
  FIELDS(guestId, comeDate, giftCandidates, satisfied, satisfiedScore, baseScore, themePointScore,
         parameterScore, interestScore, partyNameScore, partyEventExp)
};
