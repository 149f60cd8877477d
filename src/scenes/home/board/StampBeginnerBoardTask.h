#pragma once

#include "scenes/home/board/BeginnerBoard.h"
#include "task/FutureTask.h"

/// Stamps those cells of a board that is on the screen, the last one first, congratulates the
/// player when the board is full, and slides it away.
class StampBeginnerBoardTask : public FutureTask {
 public:
  StampBeginnerBoardTask(Ref<BeginnerBoard> board, std::vector<int> stampIndex)
      : board_(std::move(board)), stampIndex_(std::move(stampIndex)) {}

 protected:
  void run(const Value&) override { stampNext(); }

 private:
  void stampNext();
  void congratulate();
  void slideAway();

  Ref<BeginnerBoard> board_;
  std::vector<int> stampIndex_;  // those that are left
};
