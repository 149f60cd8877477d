#pragma once

#include "script/Script.h"

/// The talks that lead a new player through his first steps.
// To come.
class TutorialScripts {
 public:
  TutorialScripts() = delete;

  static Ref<Script> afterFirstBath05() { return make<Script>(); }
  static Ref<Script> kurageGreeting06() { return make<Script>(); }
};
