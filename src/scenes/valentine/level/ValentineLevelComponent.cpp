/*
 * Answers the level component's questions from the player's record and the table of levels, and
 * starts the fanfare when asked.
 */
#include "scenes/valentine/level/ValentineLevelComponent.h"

#include "helper/valentine/ValentineUtil.h"
#include "scenes/valentine/level/ValentineLevelupTask.h"

int ValentineLevelComponent::initialLevel() const {
  return ValentineUtil::level();
}

int ValentineLevelComponent::currentDataValue() const {
  return $v2018().data()->exp;
}

int ValentineLevelComponent::maxDataValue() const {
  return $v2018().data()->needExp;
}

/// A row of the table tells what it takes to reach its level.
int ValentineLevelComponent::getMaxValue(int level) const {
  // At level 3 the goal is thus the need of row 4. At the last level there is no such row, and the
  // goal is 0.
  Ref<V2018LevelInfo> next = $v2018().master()->getLevelInfo(level + 1);
  return next ? next->needExp : 0;
}

int ValentineLevelComponent::maxLevel() const {
  return $v2018().master()->maxLevel();
}

Future<> ValentineLevelComponent::showLevelupAnime(int) {
  constexpr double HalfOfTab = 53;
  return make<ValentineLevelupTask>(scene_, -HalfOfTab)->start().withoutValue();
}
