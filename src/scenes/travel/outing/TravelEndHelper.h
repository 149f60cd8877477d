#pragma once

/// Tells the player that the outing is over, while he is looking at something else. The outing's
/// screen switches it off when it opens and on when it goes.
class TravelEndHelper {
 public:
  TravelEndHelper() = delete;

  static void addTravelEndFunction();
  static void removeTravelEndFunction();
};
