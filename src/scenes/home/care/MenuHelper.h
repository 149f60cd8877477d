#pragma once

#include "helper/player/TutorialStatus.h"

class MenuModeView;
class RoomBaseScene;

/// Which buttons of the care menu the opening tutorial has unlocked, and what they do with or
/// without the creature.
class MenuHelper {
 public:
  MenuHelper() = delete;

  static bool isEnabledEat() { return TutorialStatus::completeKurageGreeting(); }
  static bool isEnableItem() { return UserData::viewer()->level >= 2; }
  static bool isEnableTalk() { return TutorialStatus::completeAll(); }
  static bool isEnabledStroke() { return TutorialStatus::completeNaming(); }
  /// Between the first job and the end of the tutorial the player is to go shopping.
  static bool isEnabledWork() {
    return TutorialStatus::wantFirstWork() || TutorialStatus::completeAll();
  }
  static bool isEnabledFushigi() { return TutorialStatus::completeAll(); }

  /// The balloon's buttons whose lists are only looked at.
  static void connectItemLists(MenuModeView& menu);
  /// Takes what the picker of equipment has handed back.
  static void preview(RoomBaseScene& room, const Value& choice, const Value& placeAnotherPosition);
};
