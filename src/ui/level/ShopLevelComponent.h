#pragma once

#include "ui/level/PlayerLevelComponent.h"

/// The shop's level, which grows with the kinds of items that the player has collected.
class ShopLevelComponent : public PlayerLevelComponent {
 public:
  ShopLevelComponent(Scene& scene, Parts parts, Ref<Container> expTextContainer, Start start = {});
  ~ShopLevelComponent() override;

  /// Plays a whole change: one fill and one effect, however many levels it brought.
  Future<> addWithChangeValues(const Ref<ChangeValues>& change);

 protected:
  void showGain(int amount) override;
  int initialLevel() const override;
  int currentDataValue() const override;
  int maxDataValue() const override;
  bool isMaxLevel() const override;
  int getMaxValue(int level) const override;
  int maxLevel() const override;
  int getCurrentValue(const Object& change) const override;
  int getPrevValue(const Object& change) const override;
  Future<> showLevelupAnime(int level) override;

 private:
  Ref<Container> expTextContainer_;
  Ref<DelayedFunction> prevDelayFunc_;
};
