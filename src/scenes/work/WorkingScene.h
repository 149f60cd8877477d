#pragma once

#include "helper/ad/FatigueFreeRecoveryHelper.h"
#include "scenes/common/PlainPage.h"

/// The creature at its job.
class WorkingScene : public PlainPlace {
 public:
  // To come.
  WorkingScene() : PlainPlace("バイト中") {}

  /// For a video.
  void fatigueRecovery() { FatigueFreeRecoveryHelper::freeRecovery(); }
};
