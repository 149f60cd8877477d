#include "scenes/shop/ShopHelper.h"

#include <QStringList>

#include "model/Lookups.h"
#include "model/Shop.h"
#include "model/itemInfo/ItemInfo.h"

QString ShopHelper::createItemNames(const Shop& shop) {
  QStringList names;
  for (const auto& slot : shop.items) {
    if (slot->itemInfoId != 0) names << nameOrUnknown(slot->itemInfo(), slot->itemInfoId);
  }
  return names.join("、");
}
