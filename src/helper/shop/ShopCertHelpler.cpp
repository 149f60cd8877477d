/*
 * Works out once, on construction, which certificate to name for each item, and answers lookups
 * from that map. The rests aren't updated afterwards; only whether the player holds the
 * certificate is asked afresh.
 */
#include "helper/shop/ShopCertHelpler.h"

#include "helper/reward/CertUtil.h"

ShopCertHelpler::ShopCertHelpler(bool allowShopLevelItems) {
  for (const Ref<CertInfo>& cert : UserData::viewer()->notAchievedCertInfo()) {
    auto needed = CertUtil::getNeedItem(*cert, allowShopLevelItems);
    if (needed.empty()) continue;
    Hint hint{cert, CertUtil::getRestItemNum(*cert)};
    for (const Ref<Item>& item : needed) {
      Hint& known = hints_.try_emplace(item->itemInfoId, hint).first->second;
      // On a tie the earlier one stays.
      if (hint.rest < known.rest) known = hint;
    }
  }
}

Ref<CertInfo> ShopCertHelpler::getCertByItemId(int itemId) const {
  auto found = hints_.find(itemId);
  if (found == hints_.end() || CertUtil::hasCert(found->second.cert->id)) return nullptr;
  return found->second.cert;
}
