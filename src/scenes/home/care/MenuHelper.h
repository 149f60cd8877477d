#pragma once

#include "helper/player/TutorialStatus.h"

/// Which buttons of the care menu the opening tutorial has unlocked.
class MenuHelper {
 public:
  MenuHelper() = delete;

  static bool isEnabledEat() { return TutorialStatus::completeKurageGreeting(); }
  static bool isEnableItem() { return UserData::viewer()->level >= 2; }
  static bool isEnableTalk() { return TutorialStatus::completeAll(); }
  static bool isEnabledStroke() { return TutorialStatus::completeNaming(); }
  /// Between the first job and the end of the tutorial the player is to go shopping.
  static bool isEnabledWork() {
    return TutorialStatus::completeAfterFirstWork() ? TutorialStatus::completeAll()
                                                    : TutorialStatus::completeKurageGreeting();
  }
  static bool isEnabledFushigi() { return TutorialStatus::completeAll(); }
};
