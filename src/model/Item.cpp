/*
 * Describes an item and its count for screens and for the wire. Names and levels come from the
 * catalogue entry, which `itemInfo` looks up anew at each call; when it is missing, they fall back
 * to 0 or to a text for the unknown. For lines of rewards, the class of the object in `data` tells
 * what the reward is.
 */
#include "model/Item.h"

#include <QJsonArray>

#include "model/Master.h"
#include "model/guest/GuestBonusType.h"
#include "model/itemInfo/ItemInfoInternal.h"
#include "model/itemInfo/NeedLevel.h"

namespace {

/// Money, points and effects are told by their amount.
QString amountOf(int internalId, int num) {
  // 500 of `ID_TOLMI` reads "500T". A stamp is told without its count, and an unknown id shows the
  // id in place of the amount.
  const QString count = QString::number(num);
  switch (internalId) {
    case ItemInfoInternal::ID_TOLMI:
      return count + "T";
    case ItemInfoInternal::ID_KMONEY:
    case ItemInfoInternal::ID_PREMIUM_KMONEY:
    case ItemInfoInternal::ID_PURCHASED_KMONEY:
      return count + "K";
    case ItemInfoInternal::ID_MEDAL:
      return "おおきなメダル" + count + "枚";
    case ItemInfoInternal::ID_FRIEND_POINT:
      return count + "友情ポイント";
    case ItemInfoInternal::ID_MEMORIES_POINT:
      return count + "思い出ポイント";
    case ItemInfoInternal::ID_STROKE_POWER:
    case ItemInfoInternal::ID_STROKE_POWER_EX:
      return count + "なでパワー";
    case ItemInfoInternal::ID_KING_POINT:
      return count + "キングポイント";
    case ItemInfoInternal::ID_MILE:
      return count + "マイル";
    case ItemInfoInternal::ID_MATERIAL_DECO_NUM:
      return count + "デコアイテムの配置可能数+1";
    case ItemInfoInternal::ID_STAMP:
      return "スペシャルスタンプ";
    case ItemInfoInternal::ID_HIDE_AD:
      return count + "日間、広告が表示されなくなる";
    default:
      return "不明" + QString::number(internalId);
  }
}

}  // namespace

Ref<Item> Item::create(int itemInfoId, int num) {
  auto item = make<Item>();
  item->itemInfoId = itemInfoId;
  item->num = num;
  return item;
}

QJsonValue Item::toJson() const {
  // The order must match `LIST_FIELDS`. The date goes out as epoch milliseconds, and as null
  // rather than 0 when the item was never got.
  QJsonValue got = getDate.isValid() ? QJsonValue(getTime()) : QJsonValue();
  return QJsonArray{itemInfoId, num, got, makeNum};
}

Ref<ItemInfo> Item::itemInfo() const {
  return Master::getItemInfoById(itemInfoId);
}

int Item::rank() const {
  Ref<ItemInfo> info = itemInfo();
  return info ? info->unlockShopLevel : 0;
}

int Item::needLevel() const {
  // 0 stands for an item without a needed level.
  return needLevelOf(itemInfo()).value_or(0);
}

qint64 Item::getTime() const {
  return getDate.isValid() ? getDate.toMSecsSinceEpoch() : 0;
}

QString Item::name() const {
  Ref<ItemInfo> info = itemInfo();
  return info ? info->name : "不明なアイテム";
}

QString Item::getDisplayName(bool recipeText) const {
  Ref<ItemInfo> info = itemInfo();
  if (!info) return "不明" + QString::number(itemInfoId);
  // Internal items come before the check of the count because their text already holds the amount.
  // The note about a recipe appears only for a single one: three of them read as the name with
  // "×3".
  if (info.as<ItemInfoInternal>()) return amountOf(itemInfoId, num);
  if (num > 1) return info->name + "×" + QString::number(num);
  if (recipeText && info.as<ItemInfoRecipe>()) return info->name + "が製造可能になる";
  return info->name;
}

bool Item::equals(const Item& other) const {
  return itemInfoId == other.itemInfoId && num == other.num;
}

bool BonusItem::isUnlockWork() const {
  // `data` may hold something other than an object, so that is asked before the conversion.
  return data.isObject() && data.toObject<Object>().as<WorkInfo>();
}

bool BonusItem::isAddSatisfiedScore() const {
  // Other kinds of data give null here, and so false below.
  auto bonus = data.isObject() ? data.toObject<Object>().as<GuestBonusType>() : nullptr;
  return bonus && bonus->reward == GuestBonusType::REWARD_ADD_SCORE;
}
