#include "helper/player/TutorialStatus.h"

#include "helper/item/EquipmentHelper.h"

namespace {

/// Who has bought food alone has nothing to refurnish with.
bool ownsNewEquipment(const UserData& player) {
  return std::ranges::any_of(player.items, [](const auto& entry) {
    Ref<ItemInfo> info = entry.second->itemInfo();
    return info && EquipmentHelper::awaitsUse(*info);
  });
}

}  // namespace

TutorialStep TutorialStatus::due() {
  if (!completeAll()) return dueInOpening();
  return UserData::viewer()->isInDecoTutorial() ? dueOnWayToDecorating() : None;
}

/// From its end, since whoever has done a step has done those before it.
TutorialStep TutorialStatus::dueInOpening() {
  const UserData& player = *UserData::viewer();
  if (done(ClientFlagId::TUTORIAL_COMPLETE_AFTER_FIRST_WORK)) {
    if (!done(ClientFlagId::FIRST_BUY) && player.collectedItems == 0) return FirstBuy;
    if (done(ClientFlagId::FIRST_EQUIP)) return AfterShopping;
    // He comes home from the shop then. On another device he may be there already.
    bool hasBoughtHere = done(ClientFlagId::FIRST_BUY);
    return hasBoughtHere && !ownsNewEquipment(player) ? AfterShopping : FirstEquip;
  }
  if (player.isCompleteFirstWork()) return AfterFirstWork;
  if (done(ClientFlagId::TUTORIAL_COMPLETE_KURAGE_GREETING) || player.isWorking()) return FirstWork;
  if (done(ClientFlagId::TUTORIAL_COMPLETE_NAMING) || !player.userName.isEmpty()) {
    return player.level == 1 ? FirstStroke : KurageGreeting;
  }
  if (done(ClientFlagId::FIRST_BATH) || player.clean > 45) return Naming;
  if (done(ClientFlagId::TUTORIAL_COMPLETE_FIRST_VISIT)) return FirstBath;
  if (done(ClientFlagId::TUTORIAL_COMPLETE_AFTER_FIRST_EAT)) return FirstVisit;
  if (done(ClientFlagId::FIRST_EAT) || player.hungry > 40) return AfterFirstEat;
  return done(ClientFlagId::TUTORIAL_COMPLETE_FIRST_TALK) ? FirstEat : FirstTalk;
}

TutorialStep TutorialStatus::dueOnWayToDecorating() {
  if (!has(FlagId::DECO_TUTORIAL_DONE_KURAGE_TALK)) return KurageTalk;
  if (!has(FlagId::DECO_TUTORIAL_DONE_FIRST_TRAVEL)) return FirstTravel;
  if (!has(FlagId::DECO_TUTORIAL_DONE_UNIVERSE_TALK)) return UniverseTalk;
  if (!has(FlagId::DECO_TUTORIAL_DONE_COMPLETE_MAKE)) {
    return UserData::viewer()->isMaking() ? CompleteMake : StartMake;  // he may have broken it off
  }
  return has(FlagId::DECO_TUTORIAL_DONE_LAYOUT_DECO) ? LastExplain : LayoutDeco;
}

bool TutorialStatus::lacksName() {
  const UserData& player = *UserData::viewer();
  return completeNaming() && (player.pomulName.isEmpty() || player.userName.isEmpty());
}
