/*
 * Fits the shared level component to the valentine level: some overrides read the present state,
 * the others take the old, new and added values out of a change object.
 */
#pragma once

#include "model/player/ChangeValues.h"
#include "ui/component/LevelComponent.h"

/// Runs the display of the valentine level. Its changes are `ChangeValues`.
class ValentineLevelComponent : public LevelComponent {
 public:
  ValentineLevelComponent(Scene& scene, Parts parts, Start start)
      : LevelComponent(scene, std::move(parts), start), scene_(scene) {}

 protected:
  int initialLevel() const override;
  int currentDataValue() const override;
  int maxDataValue() const override;
  // With a last level of 10, a record at 10 or at 11 counts as the top.
  bool isMaxLevel() const override { return maxLevel() <= initialLevel(); }
  int getMaxValue(int level) const override;
  int maxLevel() const override;

  int getCurrentLevel(const Object& change) const override { return of(change).v2018Level.current; }
  int getCurrentValue(const Object& change) const override { return of(change).v2018Exp.current; }
  int getPrevLevel(const Object& change) const override { return of(change).v2018Level.prev; }
  int getPrevValue(const Object& change) const override { return of(change).v2018Exp.prev; }
  int getAddValue(const Object& change) const override { return of(change).v2018Exp.add; }

  Future<> showLevelupAnime(int level) override;

 private:
  // The base class passes a plain `Object`. For any other type the cast to a reference throws
  // `std::bad_cast`, so callers must pass `ChangeValues`.
  static const ChangeValues& of(const Object& change) {
    return dynamic_cast<const ChangeValues&>(change);
  }

  Scene& scene_;
};
