#pragma once

#include "script/Script.h"

/// The talks that teach the game. Each call builds a new script, and reads the player's values
/// then, not when it plays. The rooms decide which one is due (`TutorialStatus`,
/// `DecoTutorialStatus`). Each sets its flag near its end, so one that is broken off begins anew; a
/// report that fails ends in the error screen. Their words are the `TutorialLines`.
class TutorialScripts {
 public:
  TutorialScripts() = delete;

  // The opening, in its order. The first three play in the `OpeningScene`.

  static Ref<Script> firstTalk01();
  /// One round of lying there hungry.
  static Ref<Script> waitFirstEat02();
  /// Leads to the player's own room.
  static Ref<Script> afterFirstEat03();
  static Ref<Script> firstRoomVisit04();
  /// With both namings.
  static Ref<Script> afterFirstBath05();
  /// For those that he lacks.
  static Ref<Script> askForNamesAgain();
  /// The navigation bar is off from this call on.
  static Ref<Script> kurageGreeting06();
  /// Brings a present to those who have less than that.
  static Ref<Script> afterFirstWork07();
  /// Ends the opening on every device, and starts the game.
  static Ref<Script> afterShopping08();

  // In the room of the town's own creature: stroking others, presents, the stroke round.

  static Ref<Script> firstTekipomulScript();
  static Ref<Script> secondTekipomulScript();
  static Ref<Script> thirdTekipomulScript();

  // At home, when more of the town opens.

  static Ref<Script> unlockTravelScript();
  static Ref<Script> unlockAtelierScript();
  static Ref<Script> completeDecoTutorialScript();
  static Ref<Script> unlockSozaiShopScript();
};
