#pragma once

#include <array>

#include "model/itemInfo/equipment/ItemInfoClothes.h"
#include "model/player/UserData.h"
#include "ui/parameter/ItemParameter.h"

/// What the player chooses before a party. The waiting room makes it, and the screens of clothes
/// and members fill it in.
class ChoicedPartyMember : public Object {
 public:
  /// A member's clothes count for so many times less than the player's own.
  static constexpr int MemberDivisor = 3;

  int lastIndex = 0;       // the place for which he last opened the list of members
  bool isChanged = false;  // that list has filled it, and it isn't drawn yet
  Ref<ItemInfoClothes> selfClothes;
  Ref<ItemInfo> guestCard;
  bool isConsumeKmoney = false, isFreeParty = false;
  std::array<Ref<UserData>, 2> users;  // null for the helping pomul

  Ref<UserData> getUserDataOrDummy(int index) const;
  Ref<ItemInfoClothes> getClothes(int index) const;
  std::vector<Ref<ItemInfoClothes>> getFriendClothes() const {
    return {getClothes(0), getClothes(1)};
  }
  /// The sums of all three clothes, in no particular order.
  std::vector<ItemParameter> getItemParameters() const;

  /// What a pomul has on who wears nothing.
  static Ref<ItemInfoClothes> defaultClothes();
};
