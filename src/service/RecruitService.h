#pragma once

#include "model/social/Recruit.h"
#include "service/AbstractService.h"

/// The board on which players look for friends. Each has one notice at most.
class RecruitService : public AbstractService {
 public:
  QString name() const override { return "recruit"; }

  /// Posts a notice for `period` days, for players up to `level` levels above and below the
  /// player's own; 0 for everybody.
  Future<Ref<Recruit>> recruit(int level, int period, int strokeFrequency, const QString& message,
                               int num = Recruit::NO_LIMIT);
  /// The player's own; null when he has none.
  Future<Ref<Recruit>> getRecruit();
  Future<> deleteRecruit();
  /// Those of others.
  Future<std::vector<Ref<Recruit>>> find();
};
