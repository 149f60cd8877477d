#pragma once

#include "model/deco/DecoLayout.h"
#include "model/player/Equipments.h"
#include "model/v2018/V2018TravelResult.h"

class ChangeValues;

/// How often a guest has come, and how he liked it.
struct V2018SatisfiedCounter {
  int total = 0, sokosoko = 0, manzoku = 0, daimanzoku = 0;
  FIELDS(total, sokosoko, manzoku, daimanzoku)
};

/// One player in the valentine event: his level there, his party room, and who has come to it.
class V2018 : public Object {
 public:
  int level = 0;
  int exp = 0, needExp = 0;  // within the level
  Equipments equipments;
  DecoLayout decoLayout;
  std::map<int, int> guestCounter;
  std::map<int, V2018SatisfiedCounter> satisfiedCounter;
  FIELDS(level, exp, needExp, equipments, decoLayout, guestCounter, satisfiedCounter)

  /// Of the last party since the program began; null when there was none, or its result couldn't be
  /// read.
  Ref<V2018TravelResult> lastTravelResult;

  V2018SatisfiedCounter& getSatisfiedCounter(int guestId) { return satisfiedCounter[guestId]; }
  /// Takes in what the end of the event's outing has changed.
  void applyChangeValues(const ChangeValues& changes);
};
