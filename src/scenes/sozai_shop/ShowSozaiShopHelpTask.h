#pragma once

#include "platform/display/Container.h"
#include "task/FutureTask.h"

/// Slides the pages that explain the material lottery in from above. It is over when the player has
/// closed them.
class ShowSozaiShopHelpTask : public FutureTask {
 public:
  /// With `needWatchAllPage` the close button comes with the last page.
  explicit ShowSozaiShopHelpTask(Ref<Container> container, bool needWatchAllPage = false)
      : container_(std::move(container)), needWatchAllPage_(needWatchAllPage) {}

 protected:
  void run(const Value& input) override;

 private:
  Ref<Container> container_;
  bool needWatchAllPage_;
};
