#pragma once

#include "model/player/FlagId.h"
#include "model/player/UserData.h"

/// How far the player has come on the way to his first decorated room, which begins at level 9.
class DecoTutorialStatus {
 public:
  DecoTutorialStatus() = delete;

  static bool nowTutorialing() { return UserData::viewer()->isInDecoTutorial(); }
  static bool completeAll() { return UserData::viewer()->isDecoTutorialDone(); }
  static bool doneCompleteMake() { return has(FlagId::DECO_TUTORIAL_DONE_COMPLETE_MAKE); }

  // The steps in their order. Each is true while it is the one that is due.
  static bool notDoneKurageTalk() {
    return UserData::viewer()->enableDecoItem() && !has(FlagId::DECO_TUTORIAL_DONE_KURAGE_TALK);
  }
  static bool notDoneFirstTravel() { return isDue(FlagId::DECO_TUTORIAL_DONE_FIRST_TRAVEL); }
  static bool notDoneUniverseTalk() { return isDue(FlagId::DECO_TUTORIAL_DONE_UNIVERSE_TALK); }
  static bool notDoneStartMake() { return isDue(FlagId::DECO_TUTORIAL_DONE_START_MAKE); }
  static bool notDoneCompleteMake() { return isDue(FlagId::DECO_TUTORIAL_DONE_COMPLETE_MAKE); }
  static bool notDoneLayoutDeco() { return isDue(FlagId::DECO_TUTORIAL_DONE_LAYOUT_DECO); }
  static bool notShowLastExplain() { return isDue(FlagId::DECO_TUTORIAL_DONE_EXPLAIN_END); }

 private:
  static bool has(int flag) { return UserData::viewer()->flags.get(flag); }
  static bool isDue(int step) { return has(step - 1) && !has(step); }
};
