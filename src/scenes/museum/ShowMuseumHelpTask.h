#pragma once

#include "task/FutureTask.h"

/// Explains the museum, page by page.
// To come.
class ShowMuseumHelpTask : public FutureTask {
 public:
  explicit ShowMuseumHelpTask(const Ref<Container>& /*container*/,
                              bool /*needWatchAllPage*/ = false, bool /*noDark*/ = false) {}

 protected:
  void run(const Value&) override { follow(Futures::later()); }
};
