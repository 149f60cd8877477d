#pragma once

#include "platform/display/Container.h"
#include "task/FutureTask.h"

/// Explains the guests' coins, and leads to what they make and to the certificates that bring them.
/// It completes at once; the window stays until its button, or until its screen ends.
class ShowExplainCharaCoinTask : public FutureTask {
 public:
  explicit ShowExplainCharaCoinTask(Ref<Container> container) : container_(std::move(container)) {}

 protected:
  void run(const Value& input) override;

 private:
  Ref<Container> container_;
};
