#include "scenes/museum/MuseumCharaSerifuHolder.h"

#include "helper/item/ItemInfoUtil.h"
#include "model/itemInfo/ItemInfoMaterial.h"
#include "zel/util/RandomUtil.h"

QString MuseumCharaSerifuHolder::choiceAtTop() {
  static constexpr const char* Lines[] = {
      "いらっしゃい。\nここは、\nそざい博物館です。",
      "寄贈したそざいは\n博物館でいつでも\n見ることが\nできますよ。",
      "同じそざいを何個も寄贈してもらえると特別なお礼ボーナスを差し上げてますよ",
      "そざいによっては、何個か寄贈してもらうと、自分の部屋にデコアイテムのように置けるものが\nありますよ。",
      "寄贈したそざいを\nタッチすれば、\nそのそざいで製造\nできるアイテムが\n確認できます。"};
  int kinds = UserData::viewer()->getDonationTypeNum(ItemInfoMaterial::TYPE_NORMAL);
  int count = 3 + (kinds >= 1) + (kinds >= 5);
  return Lines[RandomUtil::generateInt(0, count - 1)];
}

QString MuseumCharaSerifuHolder::choiceAtDonationList() {
  static constexpr const char* Lines[] = {
      "おや、なにか\n寄贈して頂けるん\nですか？", "ほほう、何を\n寄贈してくれるん\nでしょうか？",
      "ふむふむ、なかなか興味深い\nそざいをお持ちの\nようですね。"};
  return Lines[RandomUtil::generateInt(0, std::ssize(Lines) - 1)];
}

QString MuseumCharaSerifuHolder::thanksFor(const std::vector<int>& itemIds) {
  if (std::ranges::any_of(itemIds, ItemInfoUtil::checkRareMaterial)) return THANKS_RARE;
  return itemIds.size() >= 7 ? THANKS_MANY : THANKS_NORMAL;
}
