#pragma once

#include "task/FutureTask.h"

class Container;
class ExplainOmotenashiLevelWinView;

/// Explains the level of a party event, and leads to the list of what its levels bring.
class ExplainEventLevelTask : public FutureTask {
 public:
  explicit ExplainEventLevelTask(Container& container);
  ~ExplainEventLevelTask() override;

 protected:
  void run(const Value& input) override;

 private:
  void onArrived();
  void leave();

  Container& container_;
  Ref<Node> pane_;
  Ref<ExplainOmotenashiLevelWinView> window_;
};
