/*
 * Picks the curator's lines, at random for a greeting or the choosing of a gift, and by what was
 * given for the thanks.
 */
#include "scenes/museum/MuseumCharaSerifuHolder.h"

#include "helper/item/ItemInfoUtil.h"
#include "model/itemInfo/ItemInfoMaterial.h"
#include "zel/util/RandomUtil.h"

QString MuseumCharaSerifuHolder::choiceAtTop() {
  static constexpr const char* Lines[] = {
      "いらっしゃい。\nここは、そざい博物館です。",
      "寄贈したそざいは博物館でいつでも見ることができますよ。",
      "同じそざいを何個も寄贈してもらえると特別なお礼ボーナスを差し上げてますよ",
      "そざいによっては、何個か寄贈してもらうと、自分の部屋にデコアイテムのように置けるものがありますよ。",
      "寄贈したそざいをタッチすれば、そのそざいで製造できるアイテムが確認できます。"};
  int kinds = UserData::viewer()->getDonationTypeNum(ItemInfoMaterial::TYPE_NORMAL);
  // The order of the lines matters, since only the first `count` can be drawn: three at the start,
  // four from one kind given, all five from five kinds.
  int count = 3 + (kinds >= 1) + (kinds >= 5);
  return Lines[RandomUtil::generateInt(0, count - 1)];
}

QString MuseumCharaSerifuHolder::choiceAtDonationList() {
  static constexpr const char* Lines[] = {"おや、なにか寄贈して頂けるんですか？",
                                          "ほほう、何を寄贈してくれるんでしょうか？",
                                          "ふむふむ、なかなか興味深いそざいをお持ちのようですね。"};
  return RandomUtil::oneOf(Lines);
}

QString MuseumCharaSerifuHolder::thanksFor(const std::vector<int>& itemIds) {
  // Rare comes before many: seven pieces with one rare among them get the rare thanks.
  if (std::ranges::any_of(itemIds, ItemInfoUtil::checkRareMaterial)) return THANKS_RARE;
  return itemIds.size() >= 7 ? THANKS_MANY : THANKS_NORMAL;
}
