/*
 * Puts what a king bonus tier gives into Japanese text for the player. The full explanation comes
 * as pages: the first is filled from this tier's own numbers, while the following ones take the
 * limits and the shortened making times from the viewing player. The other methods each give one
 * sentence with the caller's ending.
 */
#include "model/reward/KingBonus.h"

#include "model/Master.h"
#include "model/itemInfo/ItemInfo.h"
#include "model/player/UserData.h"

Ref<ItemInfo> ReduceMakeTime::itemInfo() const {
  return Master::getItemInfoById(itemInfoId);
}

std::vector<QString> KingBonus::explains() const {
  const Ref<UserData>& player = UserData::viewer();
  QString first =
      QString(
          "【デコアイテム配置可能数】\n こもの: %1個　　かべはり: %2個　　てんじょう: %3個\n　\n")
          .arg(smallObjPlaceNum)
          .arg(overWallPlaceNum)
          .arg(ceilingPlaceNum);
  // A rate of 0 leaves out the whole block, limit and friend rate included.
  if (strokeMileRate > 0) {
    first +=
        QString(
            "【なでまわりのマイルボーナス】\n ボーナス発生率: %1%　　1日の獲得上限: %2マイル\n ぽむる友の発生率: 通常の＋%3%\n　\n")
            .arg(strokeMileRate)
            .arg(strokeMileDailyLimit)
            .arg(friendStrokeMileRate);
  }
  if (placeTableAsObj) first += "・テーブルをものとして配置できる\n";
  if (placeObjAsTable) first += "・ものをテーブルとして配置できる\n";

  QString page = QString(
                     "　　　マイル所持上限: %1\n友情ポイント所持上限: %2\n"
                     "部屋レイアウト保存数: %3\n \n")
                     .arg(player->maxMile())
                     .arg(player->maxFriendPoint())
                     .arg(player->maxRoomLayout());
  std::vector<QString> pages{first};
  constexpr int LinesOnPage = 9;
  // The limits above take up four lines, so five items fit below them and nine on each later page.
  // Sixteen items make pages of 5, 9 and 2 after the first.
  int lines = 4;
  for (const Ref<ReduceMakeTime>& reduced : player->allReduceMakeTime()) {
    Ref<ItemInfo> item = reduced->itemInfo();
    // An unknown item takes up no line.
    if (!item) continue;
    page += item->name + QString("の製造時間が%1分。\n").arg(reduced->needMin);
    if (++lines < LinesOnPage) continue;
    pages.push_back(std::exchange(page, {}));
    lines = 0;
  }
  // Nothing is left over when the last item just filled a page.
  if (lines > 0) pages.push_back(page);
  return pages;
}

QString KingBonus::getExplainSmallObj(const QString& suffix) const {
  return QString("こものアイテムが%1個、配置できる").arg(smallObjPlaceNum) + suffix;
}

QString KingBonus::getExplainOverwall(const QString& suffix) const {
  return QString("かべはりアイテムが%1個、配置できる").arg(overWallPlaceNum) + suffix;
}

QString KingBonus::getExplainCeiling(const QString& suffix) const {
  return QString("てんじょうアイテムが%1個、配置できる").arg(ceilingPlaceNum) + suffix;
}

// Only %1 is replaced and the last percent sign stays, so a rate of 5 reads 5%.
QString KingBonus::getExplainStrokeMileRate(const QString& suffix) const {
  return QString("なでまわりでのマイルボーナス発生確率が%1%").arg(strokeMileRate) + suffix;
}

QString KingBonus::getExplainStrokeMileDailyLimit(const QString& suffix) const {
  return QString("なでまわりのマイルボーナスの1日の獲得上限が%1").arg(strokeMileDailyLimit) +
         suffix;
}
