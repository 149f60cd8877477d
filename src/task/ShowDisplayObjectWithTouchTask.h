#pragma once

#include "task/SlidingTask.h"
#include "zel/display/TransparentTouchButton.h"

/// Shows something that has buttons among its children. A touch anywhere else sends it away.
class ShowDisplayObjectWithTouchTask : public SlidingTask {
 public:
  ShowDisplayObjectWithTouchTask(Ref<Container> dispObj, Ref<Container> container)
      : SlidingTask(std::move(container)), dispObj(std::move(dispObj)) {}

  Ref<Container> dispObj;
  Ref<TransparentTouchButton> touchArea;  // behind it, from the start on

 protected:
  void run(const Value& input) override;
  void awaitTap() override;
};
