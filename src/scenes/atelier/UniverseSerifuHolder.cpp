#include "scenes/atelier/UniverseSerifuHolder.h"

#include "model/player/UserData.h"
#include "zel/util/RandomUtil.h"

QString UniverseSerifuHolder::choiceAtCategoryList() {
  // The last one is for beginners.
  static constexpr const char* Lines[] = {
      "やあ、私の\nユニバース工房へ\nようこそ。",
      "製造したいアイテムがあるなら、その\n材料を持ってきて\nくださいね。",
      "アイテムによって\n製造にかかる時間は異なりますよ。",
      "工房レベルが\n上がると、新しい\nアイテムが製造\nできるように\nなりますよ。",
      "製造できるアイテムは、その多くが\nこの工房でしか手に入らないアイテム\nですよ。",
      "何を作っていいか、迷ったときは\n\nあなたへのオススメ\n\nを見るとよいですよ",
      "色違いのアイテムや同じ系統のアイテムをすべて集めると、賞状をもらえる事がありますよ。",
      "作りたいアイテムをほしいものリストに入れておくと便利\nですよ。\nその材料をぽむる友からプレゼントされやすくなります。",
      "特急料金を払えば、一瞬で製造を\n完了できますよ。\n\n料金は残り時間に\nよって異なりますよ",
      "各色の花と\nきれいな水から、\n各色の色水を\n製造できますよ。\n色水はいろいろな\nアイテムを製造するのに必要ですよ。",
  };
  int count = static_cast<int>(std::size(Lines)) - (UserData::viewer()->atelierLevel > 3);
  return Lines[RandomUtil::generateInt(0, count - 1)];
}
