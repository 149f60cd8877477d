/*
 * Gathers the item ids and the title of a visited room from its owner and gives both to the base,
 * which shows them. The helpers are free functions because they run before the base is
 * constructed. Both of them ask `shownValentineRoom`, so the list and the title judge the
 * Valentine room by the same rule.
 */
#include "scenes/select/FriendItemScene.h"

#include "helper/party/PartyHelper.h"
#include "helper/player/OwnerDataLocator.h"
#include "helper/valentine/V2018Cache.h"
#include "helper/valentine/ValentineUtil.h"
#include "model/Master.h"
#include "model/deco/RoomLayout.h"
#include "model/guest/PartyManager.h"

namespace {

/// Null unless it is what his visitors see.
Ref<V2018> shownValentineRoom(const UserData& owner) {
  return ValentineUtil::isInperiod() && owner.showValentineRoom() ? V2018Cache::getSoon(owner.id)
                                                                  : nullptr;
}

std::vector<int> itemsInRoomOf(const UserData& owner) {
  // Held to the end of the function, since `room` and `layout` may refer into it.
  Ref<V2018> valentine = shownValentineRoom(owner);
  const Equipments& room = valentine ? valentine->equipments : owner.equipments;
  const DecoLayout& layout = valentine ? valentine->decoLayout : owner.decoLayout;
  std::vector<int> decorations;
  for (const DecoLayout::Layer* layer :
       {&layout.ceilingPlacements, &layout.overWallPlacements, &layout.smallObjFrontPlacements,
        &layout.smallObjPlacements, &layout.smallObjBehindObjPlacements}) {
    for (const DecoPlacement& placed : *layer) {
      // The first occurrence counts: placements 5, 7, 5 give 5, 7.
      if (!std::ranges::count(decorations, placed.itemInfoId))
        decorations.push_back(placed.itemInfoId);
    }
  }
  // The clothes are the owner's own, even when the Valentine room supplies the furniture.
  std::vector<int> ids{
      owner.equipments.clothesId, room.wallId, room.floorId, room.tableId, room.objId, room.cdId};
  ids.insert(ids.end(), decorations.begin(), decorations.end());
  return ids;
}

QString titleOfRoom(const UserData& owner, bool hasLayout) {
  // Without a layout the title is that of the ordinary room, whatever else the owner shows.
  bool showsPartyRoom = PartyHelper::isUnlockParty() &&
                        Master::partyManager()->getCurrentEventInfo() && owner.showPartyRoom();
  return owner.userName + (hasLayout && (showsPartyRoom || shownValentineRoom(owner))
                               ? "のパーティールームのアイテム"
                               : "の部屋に置いてあるアイテム");
}

}  // namespace

FriendItemScene::FriendItemScene(const Ref<RoomLayout>& roomLayout)
    : CommonShowItemScene(itemsInRoomOf(*OwnerDataLocator::get()),
                          titleOfRoom(*OwnerDataLocator::get(), bool(roomLayout)),
                          {.visibleHowToGetButton = true}) {}
