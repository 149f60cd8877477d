/*
 * Sorts items into kinds by their class, finds their icon names, counts how many are owned or in
 * use, and builds lists of materials and of entries to tick. Icons come from a table of rules
 * tried in order, in which an empty name means that the rule doesn't fit. Catalogue entries are
 * fetched from Master, while two special costumes and one piece of music are built here once and
 * then shared. Counts come from the viewer, the given user or the player being visited.
 */
#include "helper/item/ItemInfoUtil.h"

#include <set>
#include <stdexcept>

#include "helper/item/EquipmentHelper.h"
#include "helper/player/OwnerDataLocator.h"
#include "helper/valentine/ValentineUtil.h"
#include "model/AppVersion.h"
#include "model/Master.h"
#include "model/guest/GuestInfo.h"
#include "model/itemInfo/ItemInfoBath.h"
#include "model/itemInfo/ItemInfoCase.h"
#include "model/itemInfo/ItemInfoEvent.h"
#include "model/itemInfo/ItemInfoExchange.h"
#include "model/itemInfo/ItemInfoFood.h"
#include "model/itemInfo/ItemInfoFushigi.h"
#include "model/itemInfo/ItemInfoGift.h"
#include "model/itemInfo/ItemInfoGuestCard.h"
#include "model/itemInfo/ItemInfoHatena.h"
#include "model/itemInfo/ItemInfoInternal.h"
#include "model/itemInfo/ItemInfoMaterial.h"
#include "model/itemInfo/ItemInfoRare.h"
#include "model/itemInfo/ItemInfoRecipe.h"
#include "model/itemInfo/ItemInfoVipShop.h"
#include "model/itemInfo/equipment/ItemInfoCd.h"
#include "model/itemInfo/equipment/ItemInfoCeiling.h"
#include "model/itemInfo/equipment/ItemInfoClothes.h"
#include "model/itemInfo/equipment/ItemInfoFloor.h"
#include "model/itemInfo/equipment/ItemInfoObj.h"
#include "model/itemInfo/equipment/ItemInfoOverWall.h"
#include "model/itemInfo/equipment/ItemInfoSmallObj.h"
#include "model/itemInfo/equipment/ItemInfoTable.h"
#include "model/itemInfo/equipment/ItemInfoWall.h"

namespace {

// Also the answer of a rule that knows the kind but finds no picture, because an empty name would
// send the search on to the next rules.
const QString Unknown = "icon_hatena";

/// "kurage" for "app:/item/chara/kurage.svg".
QString stem(const QString& name) {
  // The cut is at the first dot, so "a.b.svg" gives "a"; an empty name stays empty.
  return name.section('/', -1).section('.', 0, 0);
}

// For kinds whose icon is called after their own file: clothes with "app:/item/chara/kurage.svg"
// give "icon_clothes_kurage". A name without "app:/" is appended whole.
template <class T>
QString named(const ItemInfo& info, const char* kind) {
  const auto* entry = dynamic_cast<const T*>(&info);
  if (!entry) return {};
  const QString name = entry->getFileNameWithoutExtension();
  return QString("icon_%1_").arg(kind) + (name.startsWith("app:/") ? stem(name) : name);
}

// For kinds with one icon per id: food with id 3 gives "icon_food_3".
template <class T>
QString numbered(const ItemInfo& info, const char* kind) {
  bool fits = dynamic_cast<const T*>(&info);
  return fits ? QStringLiteral("icon_%1_%2").arg(kind).arg(info.id) : QString();
}

// For kinds whose entry carries the last part of the icon's name in its `icon` field.
template <class T>
QString drawn(const ItemInfo& info, const char* kind) {
  const auto* entry = dynamic_cast<const T*>(&info);
  return entry ? QString("icon_%1_").arg(kind) + entry->icon : QString();
}

// One picture for the whole class. The second parameter is there only because the table needs one
// signature for all rules.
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
  // Money without an icon class must give Unknown here; an empty name would mean that it isn't
  // money at all.
  return money->iconClassName().isEmpty() ? Unknown : money->iconClassName();
}

QString ofGuest(const ItemInfo& info, const char*) {
  const auto* card = dynamic_cast<const ItemInfoGuestCard*>(&info);
  if (!card) return {};
  Ref<GuestInfo> guest = GuestInfo::getGuestById(card->guestId);
  // Covers both a guest that can't be found and one without a picture.
  return guest && !guest->iconSwf.isEmpty() ? "icon_guest_" + guest->iconSwf : Unknown;
}

QString ofHatena(const ItemInfo& info, const char*) {
  return dynamic_cast<const ItemInfoHatena*>(&info) ? Unknown : QString();
}

// One row of the table: the function and the word it puts into the name. Functions that ignore the
// word leave it empty.
struct Rule {
  QString (*name)(const ItemInfo&, const char* kind);  // empty when the item is of another kind
  const char* kind = "";
};

// The first name that isn't empty wins, so a class derived from another one listed here has to
// come before it. Recipes and gifts have no row, since getIconClassName looks at what is inside
// them first.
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
    {ofHatena},
    {boxed<ItemInfoCase>},
    {boxed<ItemInfoVipShop>},
};

/// Empty unless it is furniture or clothes.
QString clipName(const ItemInfo& info) {
  // getPackagedIconName depends on this choice of kinds for its cast.
  bool hasOne = classOf<ItemInfoFurniture>().isInstance(info) || ItemInfoUtil::isClothes(info);
  return hasOne ? info.getFileNameWithoutExtension() : QString();
}

// Equipment counts once at most, however many are owned; a decoration counts as often as it is
// placed.
int countUses(const ItemInfo& info, const Equipments& worn, const DecoLayout& layout) {
  if (classOf<ItemInfoEquipment>().isInstance(info)) {
    return EquipmentHelper::isEquipped(worn, info.id) ? 1 : 0;
  }
  return EquipmentHelper::countPlacedDeco(layout, info);
}

// `file` selects the field that takes the path, swfName or mp3. T is deduced from that pointer, so
// the field must be declared in the wanted class itself; with an inherited one, T would be the
// base class.
template <class T>
Ref<T> builtIn(int id, QString T::* file, const QString& path) {
  auto entry = make<T>();
  entry->id = id;
  entry->name = entry->explain = "なし";
  entry->needLv = 1;
  (*entry).*file = path;
  return entry;
}

/// The limited materials that a recipe of the season takes, or that an outing brings now or soon.
std::set<int> materialsOfSeason() {
  // A set, since several recipes and outings can name the same material.
  std::set<int> ids;
  auto note = [&](const Ref<ItemInfo>& info) {
    auto material = info.as<ItemInfoMaterial>();
    if (material && material->materialType == ItemInfoMaterial::TYPE_LIMITED) ids.insert(info->id);
  };
  for (const auto& recipe : Master::findAvailableRecipe(/*limitedOnly=*/true)) {
    for (const Ref<Item>& needed : recipe->needItems) note(needed->itemInfo());
  }
  for (const auto& place : Master::findAvailableOrSoonTravelInfo()) {
    for (const ItemAndWeight& gift : place->getCurrentGiftRate()) note(gift.itemInfo());
  }
  return ids;
}

// The new entry starts unticked and shares nothing with the item it was made from.
Ref<CheckableItem> checkable(int itemInfoId, int num = 1, int makeNum = 0) {
  auto item = make<CheckableItem>();
  item->itemInfoId = itemInfoId;
  item->num = num;
  item->makeNum = makeNum;
  return item;
}

}  // namespace

QString ItemInfoUtil::getIconClassName(const ItemInfo& info) {
  Ref<ItemInfo> inside;
  if (const auto* recipe = dynamic_cast<const ItemInfoRecipe*>(&info)) {
    inside = recipe->makeItemInfo();
  } else if (const auto* gift = dynamic_cast<const ItemInfoGift*>(&info)) {
    inside = gift->giftItemInfo();
  }
  // Recipes and gifts show what is inside, step by step: a gift that holds a recipe gets the icon
  // of the recipe's product. The comparison stops an item that contains itself from recursing
  // without end.
  if (inside && inside.get() != &info) return getIconClassName(*inside);
  for (const Rule& rule : Rules) {
    if (QString name = rule.name(info, rule.kind); !name.isEmpty()) return name;
  }
  // A kind without a rule, or a recipe whose product is missing, throws in development so that it
  // gets noticed; elsewhere the player sees the question mark icon.
  if (!AppVersion::isDevelpment()) return Unknown;
  throw std::invalid_argument(
      QStringLiteral("illegal item info:%1  id%2").arg(info.toString()).arg(info.id).toStdString());
}

const ClassInfo* ItemInfoUtil::getClass(const ItemInfo& info) {
  // Hatena items and materials are reported under these classes, whatever their own kind() says;
  // other items answer for themselves.
  if (classOf<ItemInfoHatena>().isInstance(info)) return &classOf<ItemInfoHatena>();
  return isMaterial(info) ? &classOf<ItemInfoMaterial>() : info.kind();
}

// This and the following tests go by the class of the entry and never by its id.
// getJapaneseTypeName keeps many of them in a table of function pointers, so their signatures have
// to stay alike.
bool ItemInfoUtil::isFood(const ItemInfo& info) {
  return classOf<ItemInfoFood>().isInstance(info);
}
bool ItemInfoUtil::isBath(const ItemInfo& info) {
  return classOf<ItemInfoBath>().isInstance(info);
}
bool ItemInfoUtil::isClothes(const ItemInfo& info) {
  return classOf<ItemInfoClothes>().isInstance(info);
}
bool ItemInfoUtil::isCd(const ItemInfo& info) {
  return classOf<ItemInfoCd>().isInstance(info);
}
bool ItemInfoUtil::isFloor(const ItemInfo& info) {
  return classOf<ItemInfoFloor>().isInstance(info);
}
bool ItemInfoUtil::isWall(const ItemInfo& info) {
  return classOf<ItemInfoWall>().isInstance(info);
}
bool ItemInfoUtil::isTable(const ItemInfo& info) {
  return classOf<ItemInfoTable>().isInstance(info);
}
bool ItemInfoUtil::isObj(const ItemInfo& info) {
  return classOf<ItemInfoObj>().isInstance(info);
}
bool ItemInfoUtil::isFushigi(const ItemInfo& info) {
  return classOf<ItemInfoFushigi>().isInstance(info);
}
bool ItemInfoUtil::isExchange(const ItemInfo& info) {
  return classOf<ItemInfoExchange>().isInstance(info);
}
bool ItemInfoUtil::isInternal(const ItemInfo& info) {
  return classOf<ItemInfoInternal>().isInstance(info);
}
bool ItemInfoUtil::isSmallObj(const ItemInfo& info) {
  return classOf<ItemInfoSmallObj>().isInstance(info);
}
bool ItemInfoUtil::isOverwall(const ItemInfo& info) {
  return classOf<ItemInfoOverWall>().isInstance(info);
}
bool ItemInfoUtil::isCeiling(const ItemInfo& info) {
  return classOf<ItemInfoCeiling>().isInstance(info);
}
bool ItemInfoUtil::isMaterial(const ItemInfo& info) {
  return classOf<ItemInfoMaterial>().isInstance(info);
}
bool ItemInfoUtil::isRare(const ItemInfo& info) {
  return classOf<ItemInfoRare>().isInstance(info);
}
bool ItemInfoUtil::isEvent(const ItemInfo& info) {
  return classOf<ItemInfoEvent>().isInstance(info);
}
bool ItemInfoUtil::isGuestCard(const ItemInfo& info) {
  return classOf<ItemInfoGuestCard>().isInstance(info);
}
bool ItemInfoUtil::isRecipe(const ItemInfo& info) {
  return classOf<ItemInfoRecipe>().isInstance(info);
}

bool ItemInfoUtil::isCharaCoin(const ItemInfo& info) {
  const auto* material = dynamic_cast<const ItemInfoMaterial*>(&info);
  return material && material->isCharaCoin();
}

bool ItemInfoUtil::isPackagedResource(const ItemInfo& info) {
  // Items without a clip name have an empty one here, which gives false.
  return clipName(info).startsWith("app:/");
}

QString ItemInfoUtil::getPackagedSwfName(const ItemInfo& info) {
  // A name without "app:/" also gives a result; only an item without a clip name gives an empty
  // one.
  return stem(clipName(info));
}

QString ItemInfoUtil::getPackagedIconName(const ItemInfo& info) {
  QString name = getPackagedSwfName(info);
  if (name.isEmpty()) return {};
  // The cast holds because a name that isn't empty proves that clipName found furniture or
  // clothes. Letting other kinds into clipName would break it.
  return "icon_" + static_cast<const ItemInfoEquipment&>(info).typeName() + "_" + name;
}

int ItemInfoUtil::getHaveItemNum(const ItemInfo& info, const UserData& user) {
  return user.getHaveItemNum(info.id);
}

int ItemInfoUtil::getMakeNum(const ItemInfo& info, const UserData& user) {
  Ref<Item> item = user.getItem(info);
  // A user without an entry for the item has made none.
  return item ? item->makeNum : 0;
}

int ItemInfoUtil::getOwnerHaveItemNum(const ItemInfo& info) {
  const Ref<UserData>& visited = OwnerDataLocator::get();
  // While another player is being visited his things are counted, otherwise the viewer's own.
  return (visited ? visited : UserData::viewer())->countItem(info.id);
}

int ItemInfoUtil::getTotalUseNum(const ItemInfo& info) {
  const UserData& player = *UserData::viewer();
  int uses = countUses(info, player.equipments, player.decoLayout);
  // During the event its data holds a second set of equipment and decorations, which is added to
  // the usual one: a wall in use in both gives 1 + 1 = 2. Without that data only the usual room
  // counts.
  Ref<V2018> event = ValentineUtil::isInperiod() ? $v2018().data() : nullptr;
  return event ? uses + countUses(info, event->equipments, event->decoLayout) : uses;
}

// Fixed ids of the catalogue, as in the three getters for baths below, whose 7001 to 7003 lie in
// the range that getJapaneseTypeNameById calls "おふろ".
Ref<ItemInfoFood> ItemInfoUtil::doughnut() {
  return Master::getItemInfoById(3).as<ItemInfoFood>();
}
Ref<ItemInfoBath> ItemInfoUtil::onsenNoMoto() {
  return Master::getItemInfoById(7001).as<ItemInfoBath>();
}
Ref<ItemInfoBath> ItemInfoUtil::yakuyoOnsenNoMoto() {
  return Master::getItemInfoById(7002).as<ItemInfoBath>();
}
Ref<ItemInfoBath> ItemInfoUtil::kokyuOnsenNoMoto() {
  return Master::getItemInfoById(7003).as<ItemInfoBath>();
}
Ref<ItemInfoFushigi> ItemInfoUtil::shuffleTicket() {
  return Master::getItemInfoById(ItemInfoFushigi::ID_SHUFFLE_TICKET).as<ItemInfoFushigi>();
}
Ref<ItemInfoFushigi> ItemInfoUtil::friendBadge() {
  return Master::getItemInfoById(ItemInfoFushigi::ID_FRIEND_BADGE).as<ItemInfoFushigi>();
}
Ref<ItemInfoFushigi> ItemInfoUtil::genkiWater() {
  return Master::getItemInfoById(ItemInfoFushigi::ID_GENKI_WATER).as<ItemInfoFushigi>();
}
Ref<ItemInfoFushigi> ItemInfoUtil::happyFlower() {
  return Master::getItemInfoById(ItemInfoFushigi::ID_HAPPY_FLOWER).as<ItemInfoFushigi>();
}

Ref<ItemInfoClothes> ItemInfoUtil::clothesOf(const UserData& user) {
  // Both entries are built on the first call, whoever the user is, and handed to every later
  // caller, so a change to one would show everywhere.
  static const auto teki =
      builtIn(ITEM_ID_SP_TEKI, &ItemInfoClothes::swfName, "app:/item/chara/chara_teki.svg");
  static const auto kurage =
      builtIn(ITEM_ID_SP_KURAGE, &ItemInfoClothes::swfName, "app:/item/chara/kurage.svg");
  // The special characters come before the equipment: what such a user has in his clothes slot is
  // ignored.
  if (user.isTekipomul()) return teki;
  return user.isKuragepomul() ? kurage : user.equipments.clothes();
}

Ref<ItemInfoCd> ItemInfoUtil::kurageBgm() {
  static const auto entry =
      builtIn(ITEM_ID_SP_BGM_KURAGE, &ItemInfoCd::mp3, "app:/sound/bgm/kurage.mp3");
  return entry;
}

ItemInfoUtil::Materials ItemInfoUtil::createSortedMaterialInfos() {
  // Gathered once up front, since the sort works out its keys again for each comparison.
  std::set<int> ofSeason = materialsOfSeason();
  Materials materials = Master::itemInfoManager()->findItemInfoByType<ItemInfoMaterial>();
  std::ranges::stable_sort(materials, {}, [&](const Ref<ItemInfoMaterial>& material) {
    // One number puts the groups in order. Id 5100 keeps 5100 when plain, gets -4900 in season,
    // 1,005,100 when rare and 20,005,100 as a character coin that can't be given away. So the
    // season's materials lead and coins end the list. This needs ids that lie less than 10,000
    // apart, or the groups would mix.
    return material->id + 10'000'000 * (material->isCharaCoin() + material->noGive) +
           1'000'000 * material->isRare() - 10'000 * ofSeason.contains(material->id);
  });
  return materials;
}

ItemInfoUtil::Checkables ItemInfoUtil::getMaterialCheckableItems() {
  Checkables pieces;
  for (const auto& material : createSortedMaterialInfos()) {
    int count = UserData::viewer()->countItem(material->id);
    // One entry for each piece, so that the player can tick them singly: three of a material give
    // three entries with num 1, and none gives no entry.
    for (int i = 0; i < count; ++i) pieces.push_back(checkable(material->id));
  }
  return pieces;
}

bool ItemInfoUtil::checkRareMaterial(int itemId) {
  auto material = Master::getItemInfoById(itemId).as<ItemInfoMaterial>();
  // An id that belongs to no material counts as not rare.
  return material && material->isRare();
}

std::vector<int> ItemInfoUtil::extractRareMaterialItemIds(std::vector<int> itemIds) {
  // Works on the list passed by value, so the caller's stays as it is; order and repeated ids are
  // kept.
  std::erase_if(itemIds, [](int id) { return !checkRareMaterial(id); });
  return itemIds;
}

ItemInfoUtil::Checkables ItemInfoUtil::convertItemInfosToCheckableItems(
    const std::vector<Ref<ItemInfo>>& infos) {
  Checkables made;
  // The entries must not be null, though lists from ChangeValuesHelpler::getItemInfos can hold
  // nulls.
  for (const Ref<ItemInfo>& info : infos) made.push_back(checkable(info->id));
  return made;
}

ItemInfoUtil::Checkables ItemInfoUtil::convertItemToCheckableItems(
    const std::vector<Ref<Item>>& items) {
  Checkables made;
  for (const Ref<Item>& item : items) {
    // Unlike the conversions from infos and ids, which set num to 1, this keeps both counts.
    made.push_back(checkable(item->itemInfoId, item->num, item->makeNum));
  }
  return made;
}

ItemInfoUtil::Checkables ItemInfoUtil::convertItemIdToconvertItemToCheckableItems(
    const std::vector<int>& ids) {
  Checkables made;
  // The ids aren't looked up, so an unknown one also gets an entry, and a repeated one gets
  // several.
  for (int id : ids) made.push_back(checkable(id));
  return made;
}
