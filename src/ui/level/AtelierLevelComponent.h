/*
 * Feeds the common level display with the atelier's figures: the state at rest comes from the
 * player's record, the length of each level from the master data, and a gain from the two counters
 * named in the constructor.
 */
#pragma once

#include "model/Lookups.h"
#include "model/Master.h"
#include "model/player/UserData.h"
#include "task/levelup/AtelierLevelupTask.h"
#include "ui/level/PlayerLevelComponent.h"

/// The atelier's level, which grows with what the player makes.
class AtelierLevelComponent : public PlayerLevelComponent {
 public:
  AtelierLevelComponent(Scene& scene, Parts parts, Start start = {})
      : PlayerLevelComponent(scene, std::move(parts), start, &ChangeValues::atelierLevel,
                             &ChangeValues::atelierExp) {}

 protected:
  // The base calls this 0.3 seconds after the gain is signalled, so the text goes about 2 seconds
  // after that signal.
  void showGain(int amount) override { showExpGain(amount, 1.7); }
  int initialLevel() const override { return UserData::viewer()->atelierLevel; }
  int currentDataValue() const override { return UserData::viewer()->atelierExp; }
  int maxDataValue() const override { return UserData::viewer()->atelierNeedExp; }
  // Also true when the record is already past the highest level.
  bool isMaxLevel() const override { return maxLevel() <= initialLevel(); }
  int getMaxValue(int level) const override {
    return atPosition(Master::versions()->atelierNeedExp, level);
  }
  int maxLevel() const override { return int(Master::versions()->maxAtelierLevel); }
  Future<> showLevelupAnime(int level) override {
    return make<AtelierLevelupTask>(scene_, level)->start().withoutValue();
  }
};
