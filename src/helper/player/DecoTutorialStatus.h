#pragma once

#include "helper/player/TutorialStatus.h"

/// How far the player has come on the way to his first decorated room, which begins at level 9.
class DecoTutorialStatus {
 public:
  DecoTutorialStatus() = delete;

  static bool nowTutorialing() { return UserData::viewer()->isInDecoTutorial(); }
  static bool completeAll() { return UserData::viewer()->isDecoTutorialDone(); }
  static bool doneCompleteMake() {
    return UserData::viewer()->flags.get(FlagId::DECO_TUTORIAL_DONE_COMPLETE_MAKE);
  }

  static bool notDoneFirstTravel() { return TutorialStatus::due() == TutorialStep::FirstTravel; }
  static bool notDoneStartMake() { return TutorialStatus::due() == TutorialStep::StartMake; }
  static bool notDoneLayoutDeco() { return TutorialStatus::due() == TutorialStep::LayoutDeco; }
};
