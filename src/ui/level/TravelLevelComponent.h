/*
 * Feeds the level display of its base with the viewer's travel level and experience. What the
 * player has reached is read from his user data at each call, while the limits and the experience
 * needed per level come from the master data.
 */
#pragma once

#include "model/Lookups.h"
#include "model/Master.h"
#include "model/player/UserData.h"
#include "task/levelup/TravelLevelupTask.h"
#include "ui/level/PlayerLevelComponent.h"
#include "zel/display/LayoutConst.h"

/// The level that grows with the creature's outings.
class TravelLevelComponent : public PlayerLevelComponent {
 public:
  TravelLevelComponent(Scene& scene, Parts parts, Start start = {})
      : PlayerLevelComponent(scene, std::move(parts), start, &ChangeValues::travelLevel,
                             &ChangeValues::travelExp) {}

 protected:
  void showGain(int amount) override { showExpGain(amount, 1.5); }
  int initialLevel() const override { return UserData::viewer()->travelLevel; }
  int currentDataValue() const override { return UserData::viewer()->travelExp; }
  int maxDataValue() const override { return UserData::viewer()->travelNeedExp; }
  // A player above the limit counts as finished too: with a last level of 30, both 30 and 31 are
  // the maximum.
  bool isMaxLevel() const override { return maxLevel() <= initialLevel(); }
  int getMaxValue(int level) const override {
    return atPosition(Master::versions()->travelNeedExp, level);
  }
  int maxLevel() const override { return int(Master::versions()->maxTravelLevel); }
  // The task's own result is dropped, so the caller learns only when the animation has ended.
  Future<> showLevelupAnime(int level) override {
    return make<TravelLevelupTask>(scene_, level, -LayoutConst::GLOBAL_TAB_WIDTH / 2)
        ->start()
        .withoutValue();
  }
};
