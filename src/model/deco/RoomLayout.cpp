/*
 * Handles rooms that the player has saved: reads the slots, loads a thumbnail, and works out what
 * is lacking to restore a room. For that, checkItemNum adds up the equipment and all five layers
 * of decorations, then compares each sum with placeableNum.
 */
#include "model/deco/RoomLayout.h"

#include <QJsonArray>
#include <QJsonObject>

#include "async/OutsidePicture.h"
#include "model/Master.h"
#include "model/itemInfo/ItemInfoMaterial.h"
#include "model/player/UserData.h"

namespace {

int placeableNum(int itemInfoId) {
  const UserData& player = *UserData::viewer();
  auto material = Master::getItemInfoById(itemInfoId).as<ItemInfoMaterial>();
  if (!material) return player.countItem(itemInfoId);
  Ref<MuseumDonation> donation = player.getMuseumDonation(*material);
  // Without a donation to the museum no piece of the material may be placed.
  return donation ? donation->decoPlaceNum : 0;
}

RoomLayouts::Slots slotsOf(const QJsonValue& json) {
  RoomLayouts::Slots read;
  // Each element is kept, even an empty one, because its position is the index that at() looks up.
  for (const QJsonValue& slot : json.toArray()) read.push_back(Json::read<Ref<RoomLayout>>(slot));
  return read;
}

}  // namespace

Future<Ref<Pixels>> RoomLayout::loadThumbnail() const {
  return OutsidePicture::load(thumbnail);
}

std::vector<Ref<Item>> RoomLayout::checkItemNum() const {
  std::map<int, int> needed;
  for (int id : {equipments.cdId, equipments.wallId, equipments.floorId, equipments.objId,
                 equipments.tableId}) {
    // Set and not added, so an id that turns up in two of these places is needed once.
    needed[id] = 1;
  }
  for (const DecoLayout::Layer* layer :
       {&decoLayout.overWallPlacements, &decoLayout.smallObjBehindObjPlacements,
        &decoLayout.smallObjPlacements, &decoLayout.smallObjFrontPlacements,
        &decoLayout.ceilingPlacements}) {
    // An id not seen yet starts from 0 in the map.
    for (const DecoPlacement& placement : *layer) ++needed[placement.itemInfoId];
  }
  std::vector<Ref<Item>> missing;
  for (auto [id, num] : needed) {
    // Three placed and one at hand gives an item with the number 2. The map is sorted, so the
    // result goes by ascending id.
    if (int lack = num - placeableNum(id); lack > 0) missing.push_back(Item::create(id, lack));
  }
  return missing;
}

bool RoomLayouts::readJson(const QJsonValue& json) {
  // Anything but an object leaves the current slots untouched. Within an object, a missing list
  // empties its slots and a missing event id becomes 0.
  if (!json.isObject()) return false;
  partyEventId = json["partyEventId"].toInt();
  layouts = slotsOf(json["layouts"]);
  partyLayouts = slotsOf(json["partyLayouts"]);
  return true;
}

Ref<RoomLayout> RoomLayouts::at(bool isParty, int index) const {
  const Slots& all = slots(isParty);
  return index >= 0 && index < std::ssize(all) ? all[index] : nullptr;
}
