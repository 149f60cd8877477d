/*
 * Answers for the two member places whether or not someone sits in them, and adds up what the
 * clothes are worth. An empty place stands for a helping pomul in default clothes, so callers
 * needn't treat it apart.
 */
#include "scenes/party/start/ChoicedPartyMember.h"

#include "model/Master.h"

namespace {

constexpr int NoClothesId = 1000;

Ref<UserData> helpingPomul() {
  // Made at the first call and never freed. Both places share this one object, so a change to it
  // would show in each.
  static const auto* helper = [] {
    auto* user = new Ref<UserData>(make<UserData>());
    (*user)->pomulName = (*user)->userName = "お助けぽむる";
    (*user)->equipments.clothesId = NoClothesId;
    return user;
  }();
  return *helper;
}

}  // namespace

Ref<ItemInfoClothes> ChoicedPartyMember::defaultClothes() {
  return Master::getItemInfoById(NoClothesId).as<ItemInfoClothes>();
}

Ref<UserData> ChoicedPartyMember::getUserDataOrDummy(int index) const {
  return users.at(index) ? users[index] : helpingPomul();
}

Ref<ItemInfoClothes> ChoicedPartyMember::getClothes(int index) const {
  // The clothes don't depend on who the member is: any user gets the common party clothes.
  return users.at(index) ? UserData::partyClothes() : defaultClothes();
}

std::vector<ItemParameter> ChoicedPartyMember::getItemParameters() const {
  std::map<QString, int> sums;
  auto add = [&sums](const Ref<ItemInfoClothes>& clothes, int divisor) {
    if (!clothes) return;
    // Each share is cut to a whole number as it is added: two members with 20 each give 6 + 6 =
    // 12, not 13.
    for (const auto& [key, value] : clothes->getParams()) sums[key] += value / divisor;
  };
  add(selfClothes, 1);
  for (const Ref<ItemInfoClothes>& clothes : getFriendClothes()) add(clothes, MemberDivisor);

  std::vector<ItemParameter> parameters;
  for (const auto& [key, sum] : sums) parameters.push_back({key, sum});
  return parameters;
}
