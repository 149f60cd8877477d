#pragma once

/// Tells the player that his party has ended while he is elsewhere. The party room switches it off
/// for as long as it is open, and on when it closes.
class PartyEndHelper {
 public:
  PartyEndHelper() = delete;

  static void addPartyEndFunction();
  static void removePartyEndFunction();
};
