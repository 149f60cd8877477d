#pragma once

/// Which step of the party tutorial the player is before. No party is held, so never any.
class PartyTutorialStatus {
 public:
  PartyTutorialStatus() = delete;

  static bool beforeFirstParty() { return false; }
  static bool nowPlayingFirstParty() { return false; }
  static bool beforeAddTutorialRecipeItem() { return false; }
  static bool beforeStartMakeTutorialItem() { return false; }
  static bool beforeCompleteMakeTutorialItem() { return false; }
  static bool beforeLayoutPartyRoom() { return false; }
  static bool beforeLastMessage() { return false; }
};
