#pragma once

#include "scenes/common/PlainPage.h"

/// The creature at its job.
class WorkingScene : public PlainPlace {
 public:
  // To come.
  WorkingScene() : PlainPlace("バイト中") {}
};
