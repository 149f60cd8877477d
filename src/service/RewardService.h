#pragma once

#include "service/AbstractService.h"

/// What the player gets for watching a video.
class RewardService : public AbstractService {
 public:
  QString name() const override { return "reward"; }
};
