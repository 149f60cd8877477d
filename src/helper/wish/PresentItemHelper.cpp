/*
 * Works out what the viewer can give to another player. getWishItems() starts from the target's
 * wishes: it draws one source after another until one yields something, and each source filters
 * its wishes through canGive(). getNoHaveItems() goes the other way, from the viewer's spare items
 * to those that the target lacks. Stock is judged by the viewer's own items throughout.
 */
#include "helper/wish/PresentItemHelper.h"

#include "helper/item/EquipmentHelper.h"
#include "helper/item/ItemInfoUtil.h"
#include "helper/valentine/ValentineUtil.h"
#include "model/Master.h"
#include "model/itemInfo/ItemInfoMaterial.h"
#include "model/itemInfo/equipment/ItemInfoDeco.h"
#include "model/itemInfo/equipment/ItemInfoEquipment.h"
#include "ui/dialog/TamveloDialog.h"
#include "zel/util/random/WeightedRandomChoicer.h"

namespace {

using Suggestions = WishlistUtil::Wishes;

template <class Test>
Suggestions suggest(Suggestions wishes, Test test) {
  std::erase_if(wishes, [&](const Ref<WishItem>& wish) { return !test(*wish); });
  return wishes;
}

bool canGive(const ItemInfo& info, const UserData& target) {
  bool isOfAtelier = ItemInfoUtil::isMaterial(info) || classOf<ItemInfoDeco>().isInstance(info);
  // Until the target has done the decoration tutorial, he is offered neither materials nor
  // decorations.
  return (target.isDecoTutorialDone() || !isOfAtelier) &&
         PresentItemHelper::isEnablePresent(info) &&
         PresentItemHelper::checkEnablePresentWhenEvent(info, /*showAlert=*/false);
}

Suggestions fromShop(const Ref<UserData>& target) {
  return suggest(WishlistUtil::getSellItems(*target),
                 [&](const WishItem& wish) { return canGive(*wish.itemInfo(), *target); });
}

/// Below 0 where he has more than he needs.
Suggestions materialsLacking(const Ref<UserData>& user) {
  Suggestions entries = WishlistUtil::getMaterialItems(user, /*includeNeeds=*/true);
  for (const Ref<WishItem>& entry : entries) {
    // Turns a need into what is lacking: 5 needed and 8 owned give -3, 5 owned give 0, 2 owned
    // give 3. An entry with isAcuallyWished keeps its number, whatever he owns.
    if (!entry->isAcuallyWished) entry->num -= user->countItem(entry->itemInfoId);
  }
  return entries;
}

Suggestions fromMaterials(const Ref<UserData>& target) {
  Suggestions own = materialsLacking(UserData::viewer());
  return suggest(materialsLacking(target), [&](const WishItem& wish) {
    auto material = wish.itemInfo().as<ItemInfoMaterial>();
    if (wish.num <= 0 || !material || material->isRare() || material->noGive) return false;
    int index = WishlistUtil::indexOf(own, material->id);
    // The viewer gives only what he has beyond his own needs. An entry of 0 means that he has just
    // enough, so it isn't offered; a material without an entry is one he doesn't need.
    return canGive(*material, *target) && (index < 0 || own[index]->num < 0);
  });
}

Suggestions fromDecorations(const Ref<UserData>& target) {
  return suggest(WishlistUtil::getDecoItems(*target), [&](const WishItem& wish) {
    Ref<ItemInfo> deco = wish.itemInfo();
    // What the viewer wishes for himself isn't suggested as a gift.
    return !UserData::viewer()->getWishItem(deco) && canGive(*deco, *target);
  });
}

}  // namespace

Suggestions PresentItemHelper::getWishItems(const Ref<UserData>& target) {
  WeightedRandomChoicer<Suggestions (*)(const Ref<UserData>&)> sources;
  // The weights are shares of those still left: decorations come first in 20 of 220 draws, but in
  // 20 of 120 once the shop has yielded nothing. When all three are empty, so is the result.
  sources.add(fromShop, 100);
  sources.add(fromMaterials, 100);
  sources.add(fromDecorations, 20);
  Suggestions found;
  while (found.empty() && sources.length() > 0) found = sources.choiceAndRemove()(target);
  return found;
}

std::vector<Ref<Item>> PresentItemHelper::getNoHaveItems(const Ref<UserData>& target) {
  using Is = ItemInfoUtil;
  std::map<int, std::pair<Ref<ItemInfo>, Ref<Item>>> spare;  // in the catalogue's order
  for (const auto& [id, item] : UserData::viewer()->items) {
    // Two are needed so that one stays with the viewer after the gift.
    Ref<ItemInfo> info = item->num >= 2 ? item->itemInfo() : nullptr;
    if (info && !target->isGot(*info)) spare[id] = {info, item};
  }
  std::vector<Ref<Item>> items;
  // One pass for each kind groups the result, walls first and CDs last, by id within a kind. Items
  // of other kinds drop out.
  for (auto isKind : {Is::isWall, Is::isFloor, Is::isTable, Is::isObj, Is::isClothes, Is::isCd}) {
    for (const auto& [id, entry] : spare) {
      if (isKind(*entry.first)) items.push_back(entry.second);
    }
  }
  return items;
}

bool PresentItemHelper::isEnablePresent(const ItemInfo& info) {
  int owned = ItemInfoUtil::getHaveItemNum(info);
  if (ItemInfoUtil::isMaterial(info)) return owned >= 1;
  if (classOf<ItemInfoEquipment>().isInstance(info)) return owned >= 2;
  // With 3 owned, 2 placed leave one to give and 3 placed leave none. A single one can't be given
  // even when it isn't placed.
  return classOf<ItemInfoDeco>().isInstance(info) && owned >= 2 &&
         owned > EquipmentHelper::countPlacedDeco(UserData::viewer()->decoLayout, info);
}

bool PresentItemHelper::checkEnablePresentWhenEvent(const ItemInfo& info, bool showAlert) {
  if (!ValentineUtil::isInperiod()) return true;
  int used = ItemInfoUtil::getTotalUseNum(info);
  // During the event an item can stand in the party room too, so one must be left over beyond all
  // uses: 3 owned and 3 used fail, 4 owned pass.
  if (ItemInfoUtil::getHaveItemNum(info) > used) return true;
  if (showAlert) {
    TamveloDialog::showAlert(
        "アイテム所持数不足",
        "所持している" + QString::number(used) +
            "個をすべて部屋とパーティルームに配置しているため、プレゼントすることができません。");
  }
  return false;
}
