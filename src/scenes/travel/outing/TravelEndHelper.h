#pragma once

#include "platform/base/Object.h"

struct Travel;

/// Tells the player that the outing is over, while he is looking at something else. The outing's
/// screen switches it off when it opens and on when it goes.
class TravelEndHelper : public Object {
 public:
  static void addTravelEndFunction();
  static void removeTravelEndFunction();

 private:
  static TravelEndHelper* listener();
  void announce(const Travel& travel);
};
