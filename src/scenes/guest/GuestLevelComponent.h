#pragma once

#include "model/guest/Guest.h"
#include "ui/party/PartyLevelComponent.h"

/// The friendship with a guest. While a gain plays, his record must stay as it was before.
class GuestLevelComponent : public PartyLevelComponent {
 public:
  GuestLevelComponent(Scene& scene, Parts parts, Ref<Guest> guest)
      : PartyLevelComponent(scene, std::move(parts), Start()),
        guest_(std::move(guest)),
        shownLevel_(guest_->level) {}

  bool isMaxLevel() const override { return maxLevel() <= guest_->level; }

 protected:
  int initialLevel() const override { return guest_->level; }
  int currentDataValue() const override { return guest_->exp; }
  int maxDataValue() const override { return getMaxValue(shownLevel_); }
  int getMaxValue(int level) const override { return guest_->getNeedExp(level); }
  int maxLevel() const override;
  Future<> showLevelupAnime(int level) override;

 private:
  Ref<Guest> guest_;
  int shownLevel_;
};
