#pragma once

#include "scenes/development/DevelopmentListScene.h"

/// Replays any outing. With `LoaderService::isTravelTestMode` the game begins here, and takes the
/// outings' pictures from the package's "test_travel/" and their scripts from
/// "test_travel_script/".
class ChoiceTravelScene : public DevelopmentListScene {
 public:
  bool globalTabEnabled() const override { return false; }
  bool globalTabInvisible() const override { return true; }

 protected:
  void fillLists() override;
};
