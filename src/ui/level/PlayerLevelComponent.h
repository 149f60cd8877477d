#pragma once

#include "model/player/ChangeValues.h"
#include "platform/display/Container.h"
#include "ui/component/LevelComponent.h"

class DelayedFunction;

/// A display of one of the player's own levels, which shows "+3" beside its gauge while a gain
/// plays. Its changes are `ChangeValues`. When the player's record catches up, so does the display.
class PlayerLevelComponent : public LevelComponent {
 public:
  /// Where the owner's level view stands.
  QPointF origin;

  /// The texts of a gain go before their time.
  void removeAddCollectedItemsText();
  void dropCallbacks() override;

 protected:
  using Counter = ChangeValue ChangeValues::*;

  PlayerLevelComponent(Scene& scene, Parts parts, Start start, Counter level, Counter progress)
      : LevelComponent(scene, std::move(parts), start),
        scene_(scene),
        level_(level),
        progress_(progress) {}
  void setUp() override;

  /// Shortly after a gain has begun.
  virtual void showGain(int amount) = 0;
  void addText(Container& container, const Ref<Node>& text, QPointF place);
  void showExpGain(int amount, double seconds);

  int getCurrentLevel(const Object& change) const override { return (of(change).*level_).current; }
  int getPrevLevel(const Object& change) const override { return (of(change).*level_).prev; }
  int getCurrentValue(const Object& change) const override {
    return (of(change).*progress_).current;
  }
  int getPrevValue(const Object& change) const override { return (of(change).*progress_).prev; }
  int getAddValue(const Object& change) const override { return (of(change).*progress_).add; }

  Scene& scene_;

 private:
  static const ChangeValues& of(const Object& change) {
    return dynamic_cast<const ChangeValues&>(change);
  }

  Counter level_, progress_;
  std::vector<Ref<Node>> texts_;
};
