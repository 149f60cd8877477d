#pragma once

#include "platform/clip/Loader.h"
#include "scenes/collab/CollabPage.h"

/// A collaboration's banner, and the ways on for this game's players and for those who have come
/// from the other one. Outside its period both lead to the pages that say it has ended.
class CollabTopScene : public CollabPage {
 public:
  CollabTopScene(Ref<CollabInfo> info, Ref<Loader> banner)
      : CollabPage(std::move(info)), banner_(std::move(banner)) {}

 protected:
  void initialize() override;

 private:
  template <class Running, class Ended>
  void openByPeriod();

  Ref<Loader> banner_;
};
