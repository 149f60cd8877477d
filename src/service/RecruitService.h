#pragma once

#include "model/social/Recruit.h"
#include "service/AbstractService.h"
#include "service/RecentAnswer.h"

/// The board on which players look for friends. Each has one notice at most.
class RecruitService : public AbstractService {
 public:
  QString name() const override { return "recruit"; }

  /// Posts a notice for `period` days, for players up to `level` levels above and below the
  /// player's own; 0 for everybody.
  Future<Ref<Recruit>> recruit(int level, int period, int strokeFrequency, const QString& message,
                               int num = Recruit::NO_LIMIT);
  /// The player's own, or null. It stays when its time is over, but goes when it has found all its
  /// friends.
  Future<Ref<Recruit>> getRecruit() { return own_.get(); }
  /// As it was last known.
  Ref<Recruit> lastRecruit() const { return own_.last().value_or(nullptr); }
  Future<> deleteRecruit();
  /// Those of others.
  Future<std::vector<Ref<Recruit>>> find();

 private:
  RecentAnswer<Ref<Recruit>> own_{
      [this] { return upToDate([this] { return ask<OrNull<Ref<Recruit>>>("get"); }); }};
};
