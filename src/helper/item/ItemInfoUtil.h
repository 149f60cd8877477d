#pragma once

#include "helper/item/CheckableItem.h"
#include "model/itemInfo/ItemInfo.h"
#include "model/player/UserData.h"

class ItemInfoBath;
class ItemInfoCd;
class ItemInfoClothes;
class ItemInfoFood;
class ItemInfoFushigi;
class ItemInfoMaterial;

/// What the screens say and ask about entries of the catalogue.
class ItemInfoUtil {
 public:
  ItemInfoUtil() = delete;

  // What the player sees and reads.

  /// The name of the item's small picture, for `$loader().createIconLoader`. Recipes and presents
  /// show what is made or given. What has none shows a question mark; in development builds it
  /// throws.
  static QString getIconClassName(const ItemInfo& info);
  static bool hasIcon(const ItemInfo&) { return true; }
  /// "ごはん", "きせかえ" …; for a recipe, that of what it makes.
  static QString getJapaneseTypeName(const ItemInfo& info);
  static QString getJapaneseTypeNameById(int id);
  static QString getMaterialTypeName(const ItemInfoMaterial& material);
  /// "トルミ", "マイル" …; for all else the name of its kind.
  static QString getMoneyOrPointName(const ItemInfo& info);
  static QString getExplain(const ItemInfo& info);

  // Kinds.

  /// The class by which lists sort it; null for what is in no list, such as money.
  static const ClassInfo* getClass(const ItemInfo& info);
  static bool isFood(const ItemInfo& info);
  static bool isBath(const ItemInfo& info);
  static bool isClothes(const ItemInfo& info);
  static bool isCd(const ItemInfo& info);
  static bool isFloor(const ItemInfo& info);
  static bool isWall(const ItemInfo& info);
  static bool isTable(const ItemInfo& info);
  static bool isObj(const ItemInfo& info);
  static bool isFushigi(const ItemInfo& info);
  static bool isExchange(const ItemInfo& info);
  static bool isInternal(const ItemInfo& info);
  static bool isSmallObj(const ItemInfo& info);
  static bool isOverwall(const ItemInfo& info);
  static bool isCeiling(const ItemInfo& info);
  static bool isMaterial(const ItemInfo& info);
  static bool isRare(const ItemInfo& info);  // a precious stone
  static bool isEvent(const ItemInfo& info);
  static bool isGuestCard(const ItemInfo& info);
  static bool isRecipe(const ItemInfo& info);
  static bool isCharaCoin(const ItemInfo& info);
  static bool isMoneyOrPointId(int id);

  /// Furniture or clothes whose clip comes with the game.
  static bool isPackagedResource(const ItemInfo& info);
  // "kurage" and "icon_clothes_kurage" for "app:/item/chara/kurage.svg"; empty for other kinds.
  static QString getPackagedSwfName(const ItemInfo& info);
  static QString getPackagedIconName(const ItemInfo& info);

  // Numbers. Without a record they are the player's.

  /// The simplest food and bath never run out.
  static int getHaveItemNum(const ItemInfo& info, const UserData& user = *UserData::viewer());
  static int getMakeNum(const ItemInfo& info, const UserData& user = *UserData::viewer());
  /// Of the player whose room is on screen.
  static int getOwnerHaveItemNum(const ItemInfo& info);
  /// How often the player has it placed or worn, in his room and in that of the valentine event.
  static int getTotalUseNum(const ItemInfo& info);

  // Entries that the game knows by name; null when the catalogue lacks one.

  static constexpr int ITEM_ID_DEFAULT_FOOD = 0, ITEM_ID_DEFAULT_BATH = 7000;
  static constexpr int ITEM_ID_SIMPLE_PARTY_FLOOR = 3287, ITEM_ID_SIMPLE_PARTY_WALL = 4327;
  static Ref<ItemInfoFood> doughnut();
  static Ref<ItemInfoBath> onsenNoMoto();
  static Ref<ItemInfoBath> yakuyoOnsenNoMoto();
  static Ref<ItemInfoBath> kokyuOnsenNoMoto();
  static Ref<ItemInfoFushigi> shuffleTicket();
  static Ref<ItemInfoFushigi> friendBadge();
  static Ref<ItemInfoFushigi> genkiWater();
  static Ref<ItemInfoFushigi> happyFlower();

  // What the operator's creature and the jellyfish wear and hear. No catalogue holds these.

  static constexpr int ITEM_ID_SP_TEKI = 1000001, ITEM_ID_SP_KURAGE = 1000002;
  static constexpr int ITEM_ID_SP_BGM_KURAGE = 1000003;
  /// In which somebody shows: the first friend and the jellyfish have their own, whatever they
  /// wear.
  static Ref<ItemInfoClothes> clothesOf(const UserData& user);
  static Ref<ItemInfoCd> kurageBgm();

  // Materials.

  using Materials = std::vector<Ref<ItemInfoMaterial>>;
  using Checkables = std::vector<Ref<CheckableItem>>;

  /// All of them as lists show them: those of the season first, rare ones and coins last.
  static Materials createSortedMaterialInfos();
  /// One entry for each piece that the player has, in that order.
  static Checkables getMaterialCheckableItems();
  static bool checkRareMaterial(int itemId);
  static std::vector<int> extractRareMaterialItemIds(std::vector<int> itemIds);

  // New entries for lists to tick.

  static Checkables convertItemInfosToCheckableItems(const std::vector<Ref<ItemInfo>>& infos);
  static Checkables convertItemToCheckableItems(const std::vector<Ref<Item>>& items);
  static Checkables convertItemIdToconvertItemToCheckableItems(const std::vector<int>& ids);
};
