/*
 * Searches the master data for whatever yields a material and sorts the finds into two lists, open
 * ones and rewards already received. The second is appended to the first, so each keeps the order
 * of the search.
 */
#include "ui/material/HowToGetMaterialData.h"

#include "helper/museum/MuseumHelper.h"
#include "model/player/UserData.h"
#include "zel/time/GameClock.h"

namespace {

using Sources = HowToGetMaterialData::Sources;

Sources findSources(const ItemInfoMaterial& material) {
  const UserData& player = *UserData::viewer();
  Sources open, got;
  // The time is taken once, so that all outings and jobs are judged by the same moment. Those that
  // start soon count as well.
  auto addIfOn = [&, now = GameClock::now()](const auto& activities) {
    for (const auto& one : activities) {
      if (one->isAvailable(player, now) || one->isSoonAvailable(player, now)) open.push_back(one);
    }
  };

  if (material.isCharaCoin()) open.push_back(HowToGetMaterialData::CharaCoin());
  addIfOn(Master::findTravelByItemInfoMaterial(material));
  addIfOn(Master::findWorkByItemInfoMaterial(material));
  // A locked recipe is listed too; the window's text then tells what unlocks it.
  if (auto recipe = Master::getRecipeByItemInfo(material, /*allowLocked=*/true)) {
    open.push_back(recipe);
  }
  for (const Ref<CertInfo>& cert : Master::findAppearedCertInfo(player)) {
    for (const Ref<Item>& reward : cert->bonus) {
      if (reward->itemInfoId != material.id) continue;
      (player.certs.get(cert->id) ? got : open).push_back(cert);
    }
  }
  // Here the material is the reward for donating another one, so the steps of all materials are
  // searched. Both are kept in the pair, as the row names the donated one.
  for (const auto& given : Master::itemInfoManager()->findItemInfoByType<ItemInfoMaterial>()) {
    for (const Ref<MuseumBonus>& step : given->bonus) {
      if (!step->bonus || step->bonus->itemInfoId != material.id) continue;
      auto pair = make<MuseumBonusAndMaterial>(given, step);
      pair->isGot = MuseumHelper::gotBonus(step->id, *given);
      (pair->isGot ? got : open).push_back(pair);
    }
  }
  open.insert(open.end(), got.begin(), got.end());
  return open;
}

}  // namespace

Sources HowToGetMaterialData::getDatas(const Ref<ItemInfoMaterial>& info) {
  return info ? findSources(*info) : Sources();
}
