#include "helper/item/ItemInfoUtil.h"

#include <stdexcept>

#include "model/AppVersion.h"
#include "model/Master.h"
#include "model/itemInfo/ItemInfoBath.h"
#include "model/itemInfo/ItemInfoCase.h"
#include "model/itemInfo/ItemInfoCd.h"
#include "model/itemInfo/ItemInfoCeiling.h"
#include "model/itemInfo/ItemInfoClothes.h"
#include "model/itemInfo/ItemInfoEvent.h"
#include "model/itemInfo/ItemInfoExchange.h"
#include "model/itemInfo/ItemInfoFloor.h"
#include "model/itemInfo/ItemInfoFood.h"
#include "model/itemInfo/ItemInfoFushigi.h"
#include "model/itemInfo/ItemInfoGift.h"
#include "model/itemInfo/ItemInfoGuestCard.h"
#include "model/itemInfo/ItemInfoInternal.h"
#include "model/itemInfo/ItemInfoMaterial.h"
#include "model/itemInfo/ItemInfoObj.h"
#include "model/itemInfo/ItemInfoOverWall.h"
#include "model/itemInfo/ItemInfoRare.h"
#include "model/itemInfo/ItemInfoRecipe.h"
#include "model/itemInfo/ItemInfoSmallObj.h"
#include "model/itemInfo/ItemInfoTable.h"
#include "model/itemInfo/ItemInfoVipShop.h"
#include "model/itemInfo/ItemInfoWall.h"

namespace {

const QString Unknown = "icon_hatena";

/// "kurage" for "app:/item/chara/kurage.svg".
QString stem(const QString& name) {
  return name.section('/', -1).section('.', 0, 0);
}

template <class T>
QString named(const ItemInfo& info, const char* kind) {
  const auto* entry = dynamic_cast<const T*>(&info);
  if (!entry) return {};
  const QString name = entry->getFileNameWithoutExtension();
  return QString("icon_%1_").arg(kind) + (name.startsWith("app:/") ? stem(name) : name);
}

template <class T>
QString numbered(const ItemInfo& info, const char* kind) {
  bool fits = dynamic_cast<const T*>(&info);
  return fits ? QStringLiteral("icon_%1_%2").arg(kind).arg(info.id) : QString();
}

template <class T>
QString drawn(const ItemInfo& info, const char* kind) {
  const auto* entry = dynamic_cast<const T*>(&info);
  return entry ? QString("icon_%1_").arg(kind) + entry->icon : QString();
}

template <class T>
QString boxed(const ItemInfo& info, const char*) {
  return dynamic_cast<const T*>(&info) ? "icon_case" : QString();
}

QString ofBath(const ItemInfo& info, const char*) {
  const auto* bath = dynamic_cast<const ItemInfoBath*>(&info);
  return bath ? "icon_bath_" + bath->script : QString();
}

QString ofCd(const ItemInfo& info, const char*) {
  const auto* cd = dynamic_cast<const ItemInfoCd*>(&info);
  return cd ? "icon_cd_" + cd->iconName() : QString();
}

QString ofInternal(const ItemInfo& info, const char*) {
  const auto* money = dynamic_cast<const ItemInfoInternal*>(&info);
  if (!money) return {};
  return money->iconClassName().isEmpty() ? Unknown : money->iconClassName();
}

QString ofGuest(const ItemInfo& info, const char*) {
  const auto* card = dynamic_cast<const ItemInfoGuestCard*>(&info);
  if (!card) return {};
  const Value guest = Master::partyManager()->guestInfoList[card->guestId]["iconSwf"];
  return guest.isText() ? "icon_guest_" + guest.toText() : Unknown;
}

struct Rule {
  QString (*name)(const ItemInfo&, const char* kind);  // empty when the item is of another kind
  const char* kind = "";
};

constexpr Rule Rules[] = {
    {numbered<ItemInfoFood>, "food"},
    {ofBath},
    {named<ItemInfoClothes>, "clothes"},
    {ofCd},
    {named<ItemInfoFloor>, "floor"},
    {named<ItemInfoWall>, "wall"},
    {named<ItemInfoTable>, "table"},
    {named<ItemInfoObj>, "obj"},
    {numbered<ItemInfoFushigi>, "fushigi"},
    {numbered<ItemInfoExchange>, "exchange"},
    {ofInternal},
    {named<ItemInfoSmallObj>, "smallobj"},
    {named<ItemInfoOverWall>, "overwall"},
    {named<ItemInfoCeiling>, "ceiling"},
    {drawn<ItemInfoMaterial>, "material"},
    {drawn<ItemInfoRare>, "rare"},
    {drawn<ItemInfoEvent>, "event"},
    {ofGuest},
    {boxed<ItemInfoCase>},
    {boxed<ItemInfoVipShop>},
};

}  // namespace

QString ItemInfoUtil::getIconClassName(const ItemInfo& info) {
  Ref<ItemInfo> inside;
  if (const auto* recipe = dynamic_cast<const ItemInfoRecipe*>(&info)) {
    inside = recipe->makeItemInfo();
  } else if (const auto* gift = dynamic_cast<const ItemInfoGift*>(&info)) {
    inside = gift->giftItemInfo();
  }
  if (inside && inside.get() != &info) return getIconClassName(*inside);
  for (const Rule& rule : Rules) {
    if (QString name = rule.name(info, rule.kind); !name.isEmpty()) return name;
  }
  if (!AppVersion::isDevelpment()) return Unknown;
  throw std::invalid_argument(
      QStringLiteral("illegal item info:%1  id%2").arg(info.toString()).arg(info.id).toStdString());
}
