#pragma once

#include <QStringList>
#include <vector>

/// What the museum's curator says.
class MuseumCharaSerifuHolder {
 public:
  MuseumCharaSerifuHolder() = delete;

  static constexpr auto NO_HAS_MATERIAL = "おや？\nそざいをお持ちではないようですね。";
  static constexpr auto THANKS_NORMAL = "ありがとうございます。これで展示品も充実しますよ。";
  static constexpr auto THANKS_MANY = "こんなにたくさん！ありがとうございます。";
  static constexpr auto THANKS_RARE =
      "おお……！\n貴重なそざいを寄贈して頂き、なんとお礼を言ったらいいやら。";

  /// He has more to tell the more kinds of materials he was given.
  static QString choiceAtTop();
  static QString choiceAtDonationList();
  /// An id for each piece.
  static QString thanksFor(const std::vector<int>& itemIds);
};
