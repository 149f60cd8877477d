/*
 * Shows a level as a number, a text and a gauge, and plays gains on them. `setLevel` and
 * `showPresent` set all three without animation, while `gain` fills the gauge after a short delay.
 * `addWithLevelupAnime` plays one level and then calls itself for the rest, so a rise over several
 * levels becomes a chain of fills and level-up scenes.
 */
#include "ui/component/LevelComponent.h"

#include "async/Futures.h"
#include "zel/core/Scene.h"

void LevelComponent::setUp() {
  parts_.ctfLevel->setValue(start_.level.value_or(initialLevel()));
  // A given start level decides alone. The record is asked only without one, as it may already be
  // past the change that is about to play.
  if (start_.level ? *start_.level == maxLevel() : isMaxLevel()) return showMax();
  int value = start_.value.value_or(currentDataValue());
  int goal = start_.goal.value_or(maxDataValue());
  showProgress(value, goal);
  parts_.meter->initialize(value, goal);
  // Comes after `initialize`, which could draw at once until here. From now on a value waits for a
  // refresh, so `gain` can set it and then animate the way there.
  parts_.meter->immediatelyReflect = false;
  parts_.meter->timeFactor = 0.5;
}

void LevelComponent::showProgress(int value, int goal) {
  parts_.ctfMeterText->setValue(QStringLiteral("%1 / %2").arg(value).arg(goal));
}

void LevelComponent::showMax() {
  parts_.ctfMeterText->setValue("MAX");
  parts_.meter->initialize(100, 100);
  parts_.meter->refresh(false);
}

void LevelComponent::setValue(const Object& change) {
  showPresent();
  // Replaces the level that `showPresent` took from the record with the one from the change. The
  // gauge and its text stay with the record.
  parts_.ctfLevel->setValue(getCurrentLevel(change));
}

void LevelComponent::showPresent() {
  parts_.ctfLevel->setValue(initialLevel());
  if (isMaxLevel()) return showMax();
  showProgress(currentDataValue(), maxDataValue());
  parts_.meter->initialize(currentDataValue(), maxDataValue());
  parts_.meter->refresh(false);
}

void LevelComponent::setLevel(int level, int value) {
  parts_.ctfLevel->setValue(level);
  if (level == maxLevel()) return showMax();
  int goal = getMaxValue(level);
  showProgress(value, goal);
  parts_.meter->initialize(value, goal);
  parts_.meter->refresh(false);
}

Future<> LevelComponent::addValue(const Object& change) {
  return gain(getCurrentValue(change), getAddValue(change));
}

Future<> LevelComponent::gain(int value, int amount, std::optional<int> goal) {
  if (isMaxLevel()) return Futures::success();
  Completer<> filled;
  scene_.delay(this, 0.5, [=, this] {
    showProgress(value, goal.value_or(maxDataValue()));
    parts_.meter->setValue(value);
    filled.wrap(parts_.meter->forcedIncreaseRefresh(true));
  });
  // Sent right away, half a second before the gauge starts to move.
  if (amount > 0) sigAddValue.dispatch(amount);
  return filled.future();
}

Future<> LevelComponent::addWithLevelupAnime(const Gain& all) {
  setLevel(all.fromLevel, all.fromValue);  // the record may have caught up with it before
  bool isTop = all.fromLevel == maxLevel();
  // While the record is below the top, a rise from 3 to 5 with 20 at the end fills the gauge at 3,
  // announces 4, fills it again, announces 5 and runs from 0 to 20. The inner calls leave `added`
  // at 0, so `sigAddValue` is sent for the first step at most.
  if (all.fromLevel < all.toLevel) {
    int next = all.fromLevel + 1;
    return gain(parts_.meter->max, all.added, getMaxValue(all.fromLevel))
        .chain(this,
               [this, next] {
                 setLevel(next);
                 return showLevelupAnime(next);
               })
        .chain(this, [this, all, next] {
          return addWithLevelupAnime(
              {.fromLevel = next, .toLevel = all.toLevel, .fromValue = 0, .toValue = all.toValue});
        });
  }
  if (isTop) showMax();
  bool changes = all.fromLevel != all.toLevel || all.fromValue != all.toValue;
  return isTop || !changes ? Futures::success() : gain(all.toValue, all.added, all.goal);
}
