#pragma once

#include "scenes/common/LoadingBaseScene.h"

/// Loads the creature's clothes for its departure. There is no second try.
class AirportLoadingScene : public LoadingBaseScene {
 public:
  AirportLoadingScene() { MAX_RETRY = 0; }

 protected:
  AnyFuture load() override;
  void onCompleteLoad() override;

 private:
  Ref<Loader> clothes_;
  bool ignore_ = false;
};
