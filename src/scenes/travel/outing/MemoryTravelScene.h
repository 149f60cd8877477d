#pragma once

#include "scenes/travel/outing/TravelSceneBase.h"

/// An outing once more, only to look at. Its one button calls whoever asked for it.
class MemoryTravelScene : public TravelBaseScene2 {
 protected:
  void initialize() override;
};
