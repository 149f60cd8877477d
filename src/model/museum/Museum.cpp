/*
 * Answers questions about museum donations, rewards and stories by joining stored ids with the
 * Master tables and the player's record. The objects keep ids, and each call looks them up again.
 */
#include "model/museum/Museum.h"

#include "model/ContentPath.h"
#include "model/Master.h"
#include "model/itemInfo/ItemInfoCase.h"
#include "model/itemInfo/ItemInfoInternal.h"
#include "model/player/UserData.h"

Ref<ItemInfo> MuseumDonation::itemInfo() const {
  return Master::getItemInfoById(itemInfoId);
}

bool MuseumBonus::isMaterialDecoBonus() const {
  return bonus && bonus->itemInfoId == ItemInfoInternal::ID_MATERIAL_DECO_NUM;
}

bool MuseumBonus::isMaterialCaseBonus() const {
  return bonus && bonus->itemInfo().as<ItemInfoCase>();
}

QString MuseumBonus::createDisplayText(const ItemInfo& material) const {
  // The marker item is tested first, because this text needs the material's name instead of the
  // reward's own.
  if (isMaterialDecoBonus()) return "DECO" + material.name;
  if (isMaterialCaseBonus()) return bonus->name() + "のケース";
  return bonus ? bonus->displayName() : QString();
}

// All conditions must hold together; an empty needItems demands no particular material.
bool MuseumScript::isViewable(const UserData& userData, const QDateTime& date) const {
  auto isDonated = [&](const Ref<Item>& needed) {
    auto found = userData.museumDonations.find(needed->itemInfoId);
    // The total given so far counts: for a need of 5, having given 5 is enough and 4 is not. A
    // material without an entry fails.
    return found != userData.museumDonations.end() && found->second->num >= needed->num;
  };
  return !userData.museumViewedScripts.contains(id) && isDuring(date) &&
         userData.normalDonateKind >= needNormalDonation &&
         std::ranges::all_of(needItems, isDonated);
}

QString MuseumScript::scriptPath() const {
  return contentPath("/script/museum/", script, ".tlk");
}

std::vector<Ref<ItemInfo>> MuseumViewedScript::itemInfoList() const {
  std::vector<Ref<ItemInfo>> infos;
  for (int id : itemIds) {
    // Ids without an item are skipped, so the result can be shorter than itemIds and positions
    // need not match.
    if (auto info = Master::getItemInfoById(id)) infos.push_back(info);
  }
  return infos;
}

Ref<MuseumScript> MuseumViewedScript::script() const {
  return Master::getMuseumScriptById(id);
}
