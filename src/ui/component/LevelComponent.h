#pragma once

#include <optional>

#include "async/Future.h"
#include "ui/component/CachedTextField.h"
#include "ui/component/Meter.h"

class Scene;

/// Runs a level display: the level's number, the way to the next one as a text and as a gauge. It
/// plays what the player gains, through several new levels if need be. Classes for the shop, the
/// atelier and others tell it where their numbers are; a change is the record that the server sent.
class LevelComponent : public Object {
 public:
  struct Parts {
    Ref<CachedTextField> ctfLevel, ctfMeterText;
    Ref<Meter> meter;
  };
  /// What to show first instead of the player's record, such as the state before a change that is
  /// about to be played.
  struct Start {
    std::optional<int> value = {}, level = {}, goal = {};
  };
  LevelComponent(Scene& scene, Parts parts, Start start)
      : scene_(scene), parts_(std::move(parts)), start_(start) {}
  LevelComponent(Scene& scene, Parts parts) : LevelComponent(scene, std::move(parts), Start()) {}

  Signal<int> sigAddValue;  // a gain begins to play
  const Ref<Meter>& meter() const { return parts_.meter; }

  void showMax();
  // Without animation.
  void showPresent();  // as the player's record is now
  void setValue(const Object& change);
  void setLevel(int level, int value = 0);
  /// A gain within the level.
  Future<> addValue(const Object& change);

  struct Gain {
    int fromLevel, toLevel, fromValue, toValue;
    int added = 0;
    std::optional<int> goal = {};
  };
  /// Completes when all of it has played.
  Future<> addWithLevelupAnime(const Gain& gain);

 protected:
  void setUp() override;

  // The player's record.
  virtual int initialLevel() const = 0;
  virtual int currentDataValue() const = 0;  // within the level
  virtual int maxDataValue() const = 0;      // what the level takes
  virtual bool isMaxLevel() const = 0;
  virtual int getMaxValue(int level) const = 0;
  virtual int maxLevel() const = 0;
  // The change: after it, before it, and what it added.
  virtual int getCurrentLevel(const Object& change) const = 0;
  virtual int getCurrentValue(const Object& change) const = 0;
  virtual int getPrevLevel(const Object& change) const = 0;
  virtual int getPrevValue(const Object& change) const = 0;
  virtual int getAddValue(const Object& change) const = 0;
  /// Completes when the player has sent it away.
  virtual Future<> showLevelupAnime(int level) = 0;

 private:
  Future<> gain(int value, int amount, std::optional<int> goal = {});
  void showProgress(int value, int goal);

  Scene& scene_;
  Parts parts_;
  Start start_;
};
