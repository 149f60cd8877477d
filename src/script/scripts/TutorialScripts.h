#pragma once

#include "script/Script.h"

/// The talks that lead a new player through his first steps.
// To come.
class TutorialScripts {
 public:
  TutorialScripts() = delete;

  static Ref<Script> firstRoomVisit04() { return make<Script>(); }
  static Ref<Script> afterFirstBath05() { return make<Script>(); }
  static Ref<Script> kurageGreeting06() { return make<Script>(); }
  static Ref<Script> afterFirstWork07() { return make<Script>(); }
  static Ref<Script> afterShopping08() { return make<Script>(); }
  static Ref<Script> firstTekipomulScript() { return make<Script>(); }
  static Ref<Script> secondTekipomulScript() { return make<Script>(); }
  static Ref<Script> thirdTekipomulScript() { return make<Script>(); }
  static Ref<Script> unlockTravelScript() { return make<Script>(); }
  static Ref<Script> unlockAtelierScript() { return make<Script>(); }
  static Ref<Script> completeDecoTutorialScript() { return make<Script>(); }
  static Ref<Script> unlockSozaiShopScript() { return make<Script>(); }
};
