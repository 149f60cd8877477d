/*
 * Answers the shop scenes' common questions: whether a new shop day has begun, whether the player
 * can pay, whether he has room, and what is on the shelves.
 */
#include "scenes/shop/ShopHelper.h"

#include <QStringList>

#include "model/Lookups.h"
#include "model/itemInfo/ItemInfo.h"
#include "model/player/ClientStatus.h"
#include "model/player/UserData.h"
#include "model/shop/Shop.h"
#include "platform/base/App.h"
#include "ui/dialog/TamveloDialog.h"
#include "zel/time/GameClock.h"
#include "zel/util/TimeUtil.h"

bool ShopHelper::isRefreshNewDay() {
  auto shopDay = [](const QDateTime& date) {
    // Taking off five hours makes the day turn at five: 04:59 still belongs to yesterday, 05:00 to
    // today.
    return date.addMSecs(-TimeUtil::hour(5)).toLocalTime().date();
  };
  return shopDay(ClientStatus::instance().lastGoShopDate) != shopDay(GameClock::now());
}

CheckShopItemResult ShopHelper::checkShopItem(const ShopItem& item) {
  // Having exactly the price is enough.
  if (UserData::viewer()->tolmi >= item.priceTolmi) return {};
  return {CheckShopItemResult::NOT_ENOUGH_MONEY, "お金がたりません"};
}

bool ShopHelper::checkRoomFor(const ShopItem& item) {
  // Asks about the whole lot, not a single piece.
  if (UserData::viewer()->itemAddable(*item.itemInfo(), item.num)) return true;
  TamveloDialog::showAlert("", "アイテムは99個までしか所持できません。");
  return false;
}

QString ShopHelper::createItemNames(const Shop& shop) {
  QStringList names;
  for (const auto& slot : shop.items) {
    // Slots with id 0 are left out, so they leave no stray separator.
    if (slot->itemInfoId != 0) names << nameOrUnknown(slot->itemInfo(), slot->itemInfoId);
  }
  return names.join("、");
}
