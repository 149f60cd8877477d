/*
 * Orders certificates, sorts them into kinds and works out what is left to do for them. The item
 * conditions come in several forms, which `getNeedItem` brings into one list, and the rest of
 * items and the test for the atelier build on that list. The functions that return an optional do
 * the calculation; their counterparts with a plain number only put `NO_COUNT` in place of an empty
 * result.
 */
#include "helper/reward/CertUtil.h"

#include "helper/item/ItemInfoUtil.h"
#include "helper/item/ItemUtil.h"
#include "helper/reward/CertCondition.h"
#include "helper/work/WorkHelper.h"
#include "model/Master.h"
#include "model/itemInfo/ItemInfoCase.h"
#include "model/itemInfo/ItemInfoRecipe.h"
#include "service/PartyService.h"
#include "service/Services.h"

// False sorts before true, so the negated test puts the limited ones that are on now in front, and
// `reverse` turns only the ids. With 3, 5 and 8, where 5 is on now, the order is 5, 3, 8, or
// reversed 5, 8, 3.
CertUtil::Certs CertUtil::sorted(Certs certs, bool reverse) {
  std::ranges::sort(certs, {}, [reverse](const Ref<CertInfo>& cert) {
    return std::pair(!(cert->isLimited() && cert->isDuring()), reverse ? -cert->id : cert->id);
  });
  return certs;
}

CertUtil::Certs CertUtil::getCertsByCategory(CertCategory::Name category, Certs source,
                                             bool reverse) {
  // Null entries have to go here, since `sorted` dereferences each one. A certificate without a
  // category equals none and is dropped too.
  std::erase_if(source, [category](const Ref<CertInfo>& cert) {
    return !cert || CertCategory::getCategory(*cert) != category;
  });
  return sorted(std::move(source), reverse);
}

Ref<CertInfo> CertUtil::getCertByBonusItem(int itemInfoId) {
  // Where several match, the first in the map's order is returned.
  for (const auto& [id, cert] : Master::certInfoManager()->certInfoMap) {
    if (!cert->bonus.empty() && cert->bonus.front()->itemInfoId == itemInfoId) return cert;
  }
  return nullptr;
}

CertUtil::Certs CertUtil::getNoHaveKingPointCerts() {
  Certs certs = UserData::viewer()->notAchievedCertInfo();
  std::erase_if(certs, [](const Ref<CertInfo>& cert) { return cert->kingPoint <= 0; });
  return sorted(std::move(certs));
}

bool CertUtil::isCollectItemCert(const CertInfo& cert) {
  return CertCondition(cert.achieveCondition)
      .is("ConditionCollectUnlockShopLevelItems", "ConditionCollectItemKind",
          "ConditionCollectItems");
}

bool CertUtil::isItemCert(const CertInfo& cert) {
  return isCollectItemCert(cert) || cert.isAchieveCondition("ConditionMakeItems");
}

// Both dates must be set, and a span of exactly 180 days is no longer limited.
bool CertUtil::isLimited(const CertInfo& cert) {
  return cert.startDate.isValid() && cert.endDate.isValid() &&
         cert.startDate.secsTo(cert.endDate) < 180 * 24 * 3600;
}

bool CertUtil::isAtelierCategory(const CertInfo& cert) {
  if (cert.isAchieveCondition("ConditionMakeItems")) return true;
  // This also holds for an empty list, which `getNeedItem` gives for conditions without items and,
  // as called here, for those of a whole shop level. So the answer tells something only once the
  // kind is known to be one with listed items.
  return std::ranges::all_of(getNeedItem(cert), [](const Ref<Item>& item) {
    Ref<ItemInfo> info = item->itemInfo();
    return info && info->unlockShopLevel == 0 && Master::getRecipeByItemInfo(*info);
  });
}

QString CertUtil::getBonusDisplayText(const CertInfo& cert) {
  if (auto work = cert.unlockWorkInfo()) return work->name + "バイトが可能になる";
  if (cert.bonus.empty()) {
    if (cert.script.isEmpty()) return "";
    return cert.bonusExplain.isEmpty() ? "何かが起こります" : cert.bonusExplain;
  }
  auto isRecipe = [](const Ref<Item>& item) { return bool(item->itemInfo().as<ItemInfoRecipe>()); };
  auto recipes = std::ranges::count_if(cert.bonus, isRecipe);
  const Ref<Item>& first = cert.bonus.front();
  // Exactly one entry isn't a recipe, such as two recipes among three entries: 3 - 2 = 1.
  if (recipes > 0 && std::ssize(cert.bonus) - recipes == 1) {
    return first->displayName() + " ＆ 新アイテムが製造可能に";
  }
  if (isRecipe(first)) {
    QStringList names;
    for (const Ref<Item>& item : cert.bonus) names << item->getDisplayName(false);
    // Two names are joined; from three on only the first is named.
    return (names.size() >= 3 ? names.first() + "など" : names.join("、")) + "が製造可能になる";
  }
  if (first->itemInfo().as<ItemInfoCase>()) return "そざいケース " + first->displayName();
  return ItemUtil::getNames(cert.bonus);
}

// A deed done once too often, 6 of 5, gives -1 as well. A caller that has to tell this from
// `NO_COUNT` takes `restCount`.
int CertUtil::getRestCount(const CertInfo& cert, const Counter& counter) {
  return restCount(cert, counter).value_or(NO_COUNT);
}

// The rest isn't cut off at 0: 10 needed and 12 done give -2. It is empty for kinds that have no
// branch here.
std::optional<int> CertUtil::restCount(const CertInfo& cert, const Counter& counter) {
  CertCondition goal(cert.achieveCondition);
  int needed = goal.number("needCount");
  if (goal.is("ConditionEatSelf")) return needed - counter.eatSelf;
  if (goal.is("ConditionBathSelf")) return needed - counter.bathSelf;
  if (goal.is("ConditionStrokeSelf")) return needed - counter.strokeSelf;
  if (goal.is("ConditionStrokedFriends")) return needed - counter.stroked;
  if (goal.is("ConditionWishPresent")) return needed - counter.wishPresent;
  if (goal.is("ConditionTolmi")) return goal.number("needTolmi") - UserData::viewer()->tolmi;
  if (goal.is("ConditionMaxGuestLevel")) return restGuestLevel(cert).value_or(0);
  Ref<WorkInfo> work = Master::getWorkInfoById(goal.number("workInfoId"));
  // An unknown job counts as never done, so all of `needed` is left; for the highest rank it gives
  // 0.
  if (goal.is("ConditionWork")) return needed - (work ? WorkHelper::currentCount(*work) : 0);
  if (goal.is("ConditionMaxWorkRank")) return work ? WorkHelper::restMasterCount(*work) : 0;
  return {};
}

// The guest is looked up through the parties and the event, and a gap anywhere on that way gives
// an empty result. Level 10 asked for and level 7 reached give 3.
std::optional<int> CertUtil::restGuestLevel(const CertInfo& cert) {
  CertCondition goal(cert.achieveCondition);
  const Ref<PartyData>& parties = $party().data();
  auto event = parties ? parties->getPartyEventDataById(goal.number("eventId")) : nullptr;
  Ref<Guest> guest = event ? event->getGuestById(goal.number("guestId")) : nullptr;
  if (!guest) return {};
  return goal.number("level") - guest->level;
}

int CertUtil::getRestItemNum(const CertInfo& cert) {
  return restItemNum(cert).value_or(NO_COUNT);
}

std::optional<int> CertUtil::restItemNum(const CertInfo& cert) {
  if (!isItemCert(cert)) return {};
  CertCondition goal(cert.achieveCondition);
  // Shop level items are always let in here; without them such a certificate would have an empty
  // list and a rest of 0.
  auto items = getNeedItem(cert, /*allowShopLevelItems=*/true);
  int rest = 0;
  for (const Ref<Item>& item : items) {
    Ref<ItemInfo> info = item->itemInfo();
    if (goal.is("ConditionMakeItems")) {
      // Making counts pieces: 5 wanted with 3 made, and 2 wanted with 4 made, give 2 + 0. The
      // `max` keeps a surplus of one item from making up for another.
      rest += std::max(item->makeNum - (info ? ItemInfoUtil::getMakeNum(*info) : 0), 0);
    } else if (!info) {
      return {};
    } else if (ItemInfoUtil::getHaveItemNum(*info) < item->num) {
      // Collecting counts items, not pieces: one still short by 2 adds 1.
      ++rest;
    }
  }
  // Only a number of the listed items is asked for. With 8 listed, 5 of them lacking and 4 needed,
  // 4 - (8 - 5) leaves 1.
  if (goal.is("ConditionCollectItemKind"))
    return goal.number("needNum") - (int(items.size()) - rest);
  return rest;
}

std::vector<Ref<Item>> CertUtil::getNeedItem(const CertInfo& cert, bool allowShopLevelItems) {
  CertCondition goal(cert.achieveCondition);
  std::vector<Ref<Item>> items;
  if (goal.is("ConditionCollectItems")) {
    items = goal.items("needItems");
  } else if (goal.is("ConditionCollectItemKind")) {
    for (int id : goal.numbers("needItems")) items.push_back(Item::create(id, 1));
  } else if (goal.is("ConditionCollectUnlockShopLevelItems") && allowShopLevelItems) {
    items = ItemUtil::itemInfoToItem(
        Master::itemInfoManager()->findItemInfoByShopLevel(goal.number("unlockShopLevel")));
  } else if (goal.is("ConditionMakeItems")) {
    items = goal.items("makeItems");
    // The table's count arrives in `num`. It is moved to `makeNum` and leaves 0 behind, so that it
    // isn't taken for a number to own.
    for (const Ref<Item>& item : items) item->makeNum = std::exchange(item->num, 0);
  }
  // As texts, 100 comes before 20.
  std::ranges::sort(items, {}, [](const auto& item) { return QString::number(item->itemInfoId); });
  return items;
}
