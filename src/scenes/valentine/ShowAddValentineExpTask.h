#pragma once

#include "model/ChangeValues.h"
#include "task/FutureTask.h"

/// Counts up the experience of a party, and shows the level that it has brought.
// To come.
class ShowAddValentineExpTask : public FutureTask {
 public:
  ShowAddValentineExpTask(const Ref<Container>& /*container*/,
                          const Ref<ChangeValues>& /*changes*/) {}

 protected:
  void run(const Value&) override { follow(Futures::later()); }
};
