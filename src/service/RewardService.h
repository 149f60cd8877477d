#pragma once

#include "service/AbstractService.h"

/// What the player gets for watching a video.
class RewardService : public AbstractService {
 public:
  QString name() const override { return "reward"; }

  /// The K-money for one video. The player is told of it, however late the answer comes.
  Changes getVideoReward(const QString& cause);
};
