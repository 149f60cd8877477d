#pragma once

#include "scenes/common/PlainPage.h"

/// The creature on its outing.
class TravelScene : public PlainPlace {
 public:
  // To come.
  TravelScene() : PlainPlace("おでかけ中") {}
};
