#pragma once

#include "scenes/room/modes/RoomMode.h"

class ShowBeginnerBoardTask;

/// The player looks at the board of the beginners' challenges, until he closes it.
class BeginnerBoardMode : public Object, public RoomMode {
 public:
  BeginnerBoardMode();
  ~BeginnerBoardMode() override;

  void enterMode() override;
  void exitMode() override;
  /// The board stands above all scenes, so it hides from one that covers the room.
  void pause() override { showBoard(false); }
  void resume() override { showBoard(true); }

 private:
  void showBoard(bool shown);

  Ref<ShowBeginnerBoardTask> task_;
};
