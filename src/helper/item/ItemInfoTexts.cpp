// The words of `ItemInfoUtil`.

#include "helper/item/ItemInfoUtil.h"
#include "helper/party/PartyHelper.h"
#include "model/guest/PartyEventInfoLocator.h"
#include "model/itemInfo/ItemInfoCase.h"
#include "model/itemInfo/ItemInfoFushigi.h"
#include "model/itemInfo/ItemInfoGift.h"
#include "model/itemInfo/ItemInfoHatena.h"
#include "model/itemInfo/ItemInfoInternal.h"
#include "model/itemInfo/equipment/ItemInfoSmallObj.h"

namespace {

// Null means that the id is no money or points. isMoneyOrPointId relies on this, so a new case
// here also widens that check.
const char* moneyName(int id) {
  using Money = ItemInfoInternal;
  switch (id) {
    case Money::ID_TOLMI:
      return "トルミ";
    case Money::ID_KMONEY:
    case Money::ID_PURCHASED_KMONEY:
    case Money::ID_PREMIUM_KMONEY:
      return "Kマネー";
    case Money::ID_MEDAL:
      return "おおきなメダル";
    case Money::ID_FRIEND_POINT:
      return "友情ポイント";
    case Money::ID_MEMORIES_POINT:
      return "思い出ポイント";
    case Money::ID_STROKE_POWER:
    case Money::ID_STROKE_POWER_EX:
      return "なでパワー";
    case Money::ID_MILE:
      return "マイル";
    default:
      return nullptr;
  }
}

// Chooses between the two texts for friend points: the one about parties needs both the unlocked
// feature and a target event.
bool friendPointsPayForParties() {
  return PartyHelper::isUnlockParty() && PartyEventInfoLocator::targetEventInfo();
}

// Null sends getExplain on to its later sources. That happens to ID_PURCHASED_KMONEY, for example,
// which has a name in moneyName but no text here.
const char* explainMoney(int id) {
  using Money = ItemInfoInternal;
  switch (id) {
    case Money::ID_TOLMI:
      return "ショップでの買い物で使用できるお金";
    case Money::ID_KMONEY:
      return "ゲームを有利に進める『ふしぎグッズ』が\n購入できるVIPショップで使えるお金";
    case Money::ID_MEDAL:
      return "ベビぽむるのお城でレアなアイテムと\n交換できるメダル";
    case Money::ID_FRIEND_POINT:
      return friendPointsPayForParties() ? "200Ptでパーティーを開催することができるポイント。"
                                         : "200Ptでつかれを50軽減できるポイント";
    case Money::ID_STROKE_POWER:
    case Money::ID_STROKE_POWER_EX:
      return "自分以外のぽむるてきろをなでると\n消費するポイント";
    case Money::ID_MILE:
      return "クラゲ空港から『おでかけ』をする際に\n必要になるポイント";
    case Money::ID_MEMORIES_POINT:
      return "過去アイテムを入手できる5月登場予定の\n思い出ふくびきの利用に必要なポイント";
    default:
      return nullptr;
  }
}

const char* explainFushigi(int id) {
  switch (id) {
    case ItemInfoFushigi::ID_SHUFFLE_TICKET:
      return "使用すると、通常ショップの商品をすぐに\n入れ替えることができる";
    case ItemInfoFushigi::ID_FRIEND_BADGE:
      return "使用すると48時間、協力バイトができるようになる。協力バイトはバイト代が3倍になる。";
    case ItemInfoFushigi::ID_GENKI_WATER:
      return "使用すると、つかれが0になり、元気になる\nふしぎな水";
    case ItemInfoFushigi::ID_HAPPY_FLOWER:
      return "使用すると48時間、ハッピーの増加が3倍に\nなり レベルが上がりやすくなる";
    case ItemInfoFushigi::ID_PETIT_FRIEND_BADGE:
      return "1度だけプチ協力バイトに行ける";
    default:
      return nullptr;
  }
}

// An index outside the list, negative ones included, gives the substitute instead of a failed
// access.
QString nameAt(const QStringList& names, int index, const QString& otherwise) {
  return index >= 0 && index < names.size() ? names[index] : otherwise;
}

}  // namespace

QString ItemInfoUtil::getJapaneseTypeName(const ItemInfo& info) {
  // The first test that fits gives the name, so the order matters for an item that passes more
  // than one.
  static constexpr std::pair<bool (*)(const ItemInfo&), const char*> Kinds[] = {
      {isFood, "ごはん"},     {isBath, "おふろ"},       {isClothes, "きせかえ"},
      {isCd, "CD"},           {isFloor, "ゆか"},        {isWall, "かべ"},
      {isTable, "テーブル"},  {isObj, "もの"},          {isFushigi, "ふしぎ"},
      {isExchange, "両替"},   {isOverwall, "かべはり"}, {isCeiling, "てんじょう"},
      {isMaterial, "そざい"}, {isRare, "きちょうひん"}, {isGuestCard, "招待状"},
  };
  if (const auto* recipe = dynamic_cast<const ItemInfoRecipe*>(&info)) {
    Ref<ItemInfo> made = recipe->makeItemInfo();
    // A recipe is called after its product. A product that is itself a recipe isn't followed, so
    // this goes one level deep at most and can't run in a circle.
    if (made && !isRecipe(*made)) return getJapaneseTypeName(*made);
  }
  for (const auto& [fits, name] : Kinds) {
    if (fits(info)) return name;
  }
  if (const auto* small = dynamic_cast<const ItemInfoSmallObj*>(&info)) {
    return small->overfloor ? "こもの(ゆかはり)" : "こもの";
  }
  if (classOf<ItemInfoCase>().isInstance(info)) return "そざいケース";
  // The class of such an item doesn't tell what it would be, so the thousands of its id decide.
  if (classOf<ItemInfoHatena>().isInstance(info)) return getJapaneseTypeNameById(info.id);
  return classOf<ItemInfoGift>().isInstance(info) ? "プレゼント専用" : "その他";
}

QString ItemInfoUtil::getJapaneseTypeNameById(int id) {
  return nameAt({"ごはん", "きせかえ", "CD", "ゆか", "かべ", "テーブル", "もの", "おふろ"},
                id / 1000, "????");
}

QString ItemInfoUtil::getMaterialTypeName(const ItemInfoMaterial& material) {
  // The type serves as the index: 0 is "通常", and a value past the list gives "-".
  return nameAt({"通常", "期間限定", "貴重品", "無効なそざい"}, material.materialType, "-");
}

QString ItemInfoUtil::getMoneyOrPointName(const ItemInfo& info) {
  // The class is tested before the id, so an ordinary item can't get the name of a currency
  // through its number.
  const char* name = isInternal(info) ? moneyName(info.id) : nullptr;
  return name ? name : getJapaneseTypeName(info);
}

// Goes by the id alone, as there is no entry whose class could be tested.
bool ItemInfoUtil::isMoneyOrPointId(int id) {
  return moneyName(id) != nullptr;
}

QString ItemInfoUtil::getExplain(const ItemInfo& info) {
  // From the most specific text to the most general: money and fushigi ids have their own,
  // materials, gifts and cases one per class. An id without a text falls through, in the end to
  // the entry's own explanation.
  if (const char* text = isInternal(info) ? explainMoney(info.id) : nullptr) return text;
  if (const char* text = isFushigi(info) ? explainFushigi(info.id) : nullptr) return text;
  if (isMaterial(info)) return "ユニバース工房でアイテムを製造するのに\n必要になる材料";
  if (classOf<ItemInfoGift>().isInstance(info)) return "自分では使えないプレゼント専用のアイテム";
  if (classOf<ItemInfoCase>().isInstance(info)) {
    return "そざいを部屋に置く際に、" + info.name + "のケースが使用可能になります。";
  }
  return info.explain;
}
