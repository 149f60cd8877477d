/*
 * Collects the items, certificates and recipes that belong to running events. A certificate counts
 * when it is limited and within its period, and the same test serves all the certificate lists;
 * limited recipes come from the catalogue. Nothing removes duplicates, so an id or recipe can
 * appear twice.
 */
#include "helper/item/EventUtil.h"

#include "model/itemInfo/ItemInfoMaterial.h"
#include "model/itemInfo/equipment/ItemInfoDeco.h"
#include "model/itemInfo/equipment/ItemInfoEquipment.h"
#include "model/player/UserData.h"

namespace {

bool isEventCert(const CertInfo& cert) {
  return cert.isLimited() && cert.isDuring();
}

}  // namespace

std::vector<int> EventUtil::eventItems() {
  std::vector<int> items;
  for (const auto& recipe : Master::findAvailableRecipe(true)) items.push_back(recipe->makeItemId);
  for (const auto& cert : Master::findAppearedCertInfo(*UserData::viewer())) {
    if (!isEventCert(*cert) || cert->bonus.empty()) continue;
    // Only the first bonus is looked at, and it counts only as equipment or decoration.
    Ref<ItemInfo> bonus = cert->bonus.front()->itemInfo();
    if (bonus.as<ItemInfoEquipment>() || bonus.as<ItemInfoDeco>()) items.push_back(bonus->id);
  }
  return items;
}

std::vector<Ref<Item>> EventUtil::sortEventItemsHead(std::vector<Ref<Item>> items) {
  // Gathered once, before the partition asks for each item. With event ids 7 and 9, the items 3,
  // 9, 5, 7 become 9, 7, 3, 5.
  const std::vector<int> event = eventItems();
  std::stable_partition(items.begin(), items.end(), [&](const Ref<Item>& item) {
    return std::find(event.begin(), event.end(), item->itemInfoId) != event.end();
  });
  return items;
}

std::vector<int> EventUtil::getAchivedEventCertIds() {
  std::vector<int> ids;
  for (const auto& cert : UserData::viewer()->achievedCertInfo()) {
    if (cert && isEventCert(*cert)) ids.push_back(cert->id);
  }
  return ids;
}

std::vector<Ref<CertInfo>> EventUtil::getCurrentEventCerts() {
  std::vector<Ref<CertInfo>> certs = Master::certInfoManager()->allCertInfos();
  // This thins out a copy, so the manager's own list stays whole.
  std::erase_if(certs, [](const Ref<CertInfo>& cert) { return !isEventCert(*cert); });
  return certs;
}

std::vector<Ref<ItemInfoRecipe>> EventUtil::getCurrentEventCharaCoinRecipes() {
  std::vector<Ref<ItemInfoRecipe>> recipes;
  for (const auto& cert : getCurrentEventCerts()) {
    // Here every bonus is looked at, not just the first: it must be a recipe, and its product a
    // material that is a character coin.
    for (const Ref<Item>& bonus : cert->bonus) {
      auto recipe = bonus->itemInfo().as<ItemInfoRecipe>();
      auto material = recipe ? recipe->makeItemInfo().as<ItemInfoMaterial>() : nullptr;
      if (material && material->isCharaCoin()) recipes.push_back(recipe);
    }
  }
  return recipes;
}
