/*
 * Resolves the ids that museum records hold into catalogue records through Master at each call,
 * and keeps no result.
 */
#include "model/Museum.h"

#include "model/Master.h"

Ref<ItemInfo> MuseumDonation::itemInfo() const {
  return Master::getItemInfoById(itemInfoId);
}

std::vector<Ref<ItemInfo>> MuseumViewedScript::itemInfoList() const {
  std::vector<Ref<ItemInfo>> infos;
  // One entry for each id, in the order of itemIds, so places in both lists match.
  for (int id : itemIds) infos.push_back(Master::getItemInfoById(id));
  return infos;
}

Ref<MuseumScript> MuseumViewedScript::script() const {
  return Master::getMuseumScriptById(id);
}
