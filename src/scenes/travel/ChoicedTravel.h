#pragma once

#include <array>

#include "helper/item/ItemInfoUtil.h"
#include "model/itemInfo/equipment/ItemInfoClothes.h"
#include "model/player/UserData.h"

/// An outing that is being prepared: where to, and with whom.
class ChoicedTravel : public Object {
 public:
  /// The creature that comes along in place of a missing companion, in the player's clothes.
  static constexpr auto SpareName = "お助けぽむる";

  explicit ChoicedTravel(Ref<TravelInfo> info) : info(std::move(info)) {}

  const Ref<TravelInfo> info;
  std::array<Ref<UserData>, 2> users;  // null for the spare creature
  int lastIndex = 0;                   // the slot that the picker fills
  bool isChanged = false;              // it has done so

  Ref<ItemInfoClothes> getClothes(int index) const {
    return ItemInfoUtil::clothesOf(users.at(index) ? *users[index] : *UserData::viewer());
  }
};
