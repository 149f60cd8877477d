#pragma once

#include "async/Tween.h"
#include "scenes/home/BeginnerBoard.h"
#include "task/FutureTask.h"

/// Stamps those cells of a board that is on the screen, the last one first, and slides it away.
class StampBeginnerBoardTask : public FutureTask {
 public:
  StampBeginnerBoardTask(Ref<BeginnerBoard> board, const std::vector<int>& /*stampIndex*/)
      : board_(std::move(board)) {}

 protected:
  // To come: the stamps.
  void run(const Value&) override {
    follow(Tween::to(board_.get(), 0.3, {.y = 640}, Ease::CubicOut)->done());
  }

 private:
  Ref<BeginnerBoard> board_;
};
