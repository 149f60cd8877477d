#pragma once

#include "task/FutureTask.h"

class Container;

/// Offers a party for a video, and completes with whether the player wants it. The video itself
/// plays once he has chosen the members.
class AdVideoPartyTask : public FutureTask {
 public:
  explicit AdVideoPartyTask(Container* container) : container_(container) {}

 protected:
  void run(const Value&) override;

 private:
  Container* container_;
};
