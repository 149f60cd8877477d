#pragma once

#include "model/Item.h"

/// How a guest liked his visit to the player's valentine party.
class V2018TravelResult : public Object {
 public:
  enum Grade : int { Sokosoko, Manzoku, Daimanzoku };

  int guestId = 0;
  QString guestName;
  int count = 0;  // his visits, with this one
  std::vector<Ref<Item>> bonus;
  int satisfied = Sokosoko;
  FIELDS(guestId, guestName, count, bonus, satisfied)
};
