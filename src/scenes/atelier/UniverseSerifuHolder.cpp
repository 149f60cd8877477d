/*
 * Draws one of the keeper's lines at random from a fixed table, without its last entry above
 * atelier level 3.
 */
#include "scenes/atelier/UniverseSerifuHolder.h"

#include "model/player/UserData.h"
#include "zel/util/RandomUtil.h"

QString UniverseSerifuHolder::choiceAtCategoryList() {
  // The last one is for beginners.
  static constexpr const char* Lines[] = {
      "やあ、私のユニバース工房へようこそ。",
      "製造したいアイテムがあるなら、その材料を持ってきてくださいね。",
      "アイテムによって製造にかかる時間は異なりますよ。",
      "工房レベルが上がると、新しいアイテムが製造できるようになりますよ。",
      "製造できるアイテムは、その多くがこの工房でしか手に入らないアイテムですよ。",
      "何を作っていいか、迷ったときは\n\nあなたへのオススメ\n\nを見るとよいですよ",
      "色違いのアイテムや同じ系統のアイテムをすべて集めると、賞状をもらえる事がありますよ。",
      "作りたいアイテムをほしいものリストに入れておくと便利ですよ。\nその材料をぽむる友からプレゼントされやすくなります。",
      "特急料金を払えば、一瞬で製造を完了できますよ。\n\n料金は残り時間によって異なりますよ",
      "各色の花ときれいな水から、各色の色水を製造できますよ。\n色水はいろいろなアイテムを製造するのに必要ですよ。",
  };
  // The comparison counts as 1 when true: at level 3 all ten lines take part, at level 4 the
  // highest index is 8. New lines must go before the last one.
  int count = static_cast<int>(std::size(Lines)) - (UserData::viewer()->atelierLevel > 3);
  return Lines[RandomUtil::generateInt(0, count - 1)];
}
