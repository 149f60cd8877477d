#pragma once

#include "model/guest/Guest.h"
#include "zel/display/TouchButton.h"

class ItemIcon;
class ItemInfo;

/// The first ten presents that a guest may bring, as one button.
class GuestRewardDisplay : public TouchButton {
 public:
  explicit GuestRewardDisplay(int numPerRow = 5);
  ~GuestRewardDisplay() override;

  void refreshIcons(const Guest& guest);

  // For the page that lists them, too.
  /// His own, and then those of the event that the player looks at.
  static std::vector<Ref<GuestReward>> rewardsOf(const Guest& guest);
  /// His coin and his card would give away one whom the player hasn't met.
  static bool isSecret(const ItemInfo& item, const Guest& guest);
  /// The face of the satisfaction that it takes, unless he brings it in any mood.
  static void markSatisfaction(ItemIcon& icon, const GuestReward& reward, QPointF offset);

 protected:
  void setUp() override;

 private:
  QPointF placeOf(int slot) const;

  int numPerRow_;
  std::vector<Ref<ItemIcon>> icons_;
};
