#pragma once

#include "scenes/museum/MuseumPagedWindow.h"
#include "task/FutureTask.h"

/// Explains the museum, page by page. With `noDark` the buttons beside the window keep working.
class ShowMuseumHelpTask : public FutureTask {
 public:
  explicit ShowMuseumHelpTask(Ref<Container> container, bool needWatchAllPage = false,
                              bool noDark = false)
      : container_(std::move(container)), needWatchAllPage_(needWatchAllPage), noDark_(noDark) {}

 protected:
  void run(const Value&) override {
    follow(make<HelpMuseumWindow>(needWatchAllPage_)->show(container_, !noDark_));
  }

 private:
  Ref<Container> container_;
  bool needWatchAllPage_, noDark_;
};
