#pragma once

#include "helper/party/PartyHelper.h"
#include "ui/party/PartyLevelComponent.h"

/// The player's level in the party event that he looks at; level 1 without one.
class EventLevelComponent : public PartyLevelComponent {
 public:
  EventLevelComponent(Scene& scene, Parts parts, Start start = {})
      : PartyLevelComponent(scene, std::move(parts), start) {}

 protected:
  int initialLevel() const override { return PartyHelper::currentPartyLevel(); }
  int currentDataValue() const override { return PartyHelper::currentExp(); }
  int maxDataValue() const override { return getMaxValue(initialLevel()); }
  bool isMaxLevel() const override { return maxLevel() <= initialLevel(); }
  int getMaxValue(int level) const override;
  int maxLevel() const override;
  Future<> showLevelupAnime(int level) override;
};
