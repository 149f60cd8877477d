#pragma once

#include "scenes/common/LoadingBaseScene.h"
#include "scenes/room/BrokenFiles.h"

/// Loads the creature's clothes for its departure. There is no second try.
class AirportLoadingScene : public LoadingBaseScene {
 public:
  AirportLoadingScene() {
    MAX_RETRY = 0;
    TimeoutSec = BrokenFiles::RoundSec;
    brokenFiles_.bearsRefusals = false;
  }

 protected:
  AnyFuture load() override;
  void onCompleteLoad() override;

 private:
  BrokenFiles brokenFiles_;
  Ref<Loader> clothes_;
  bool ignore_ = false;
};
