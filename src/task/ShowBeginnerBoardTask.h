#pragma once

#include "platform/display/Container.h"
#include "task/FutureTask.h"

class BeginnerBoard;

/// Slides the beginners' board up, until the player closes it. The first time it is explained.
class ShowBeginnerBoardTask : public FutureTask {
 public:
  explicit ShowBeginnerBoardTask(Ref<Container> container) : container_(std::move(container)) {}

  Ref<BeginnerBoard> board;  // null before the start and once it has gone

 protected:
  void run(const Value& input) override;

 private:
  void explainOnce();
  void slideAway();

  Ref<Container> container_;
};
