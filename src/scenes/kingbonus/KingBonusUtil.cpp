/*
 * Compares two tiers field by field and words each gain twice, as a promise and as a granted gain.
 * Both public methods run this same comparison: one takes the first promise, the other joins the
 * granted texts. So the order of the checks decides which gain is announced as the next bonus.
 */
#include "scenes/kingbonus/KingBonusUtil.h"

#include "model/Lookups.h"
#include "model/Master.h"

namespace {

struct Perk {
  QString promised, granted;
};

std::vector<Perk> perksBetween(const Ref<KingBonus>& lower, const KingBonus& after) {
  // Below the first tier he has nothing.
  Ref<KingBonus> before = lower ? lower : make<KingBonus>();
  const Versions& base = *Master::versions();
  std::vector<Perk> perks;
  // `state` has to read on into both endings, so callers end it in よう, a number or a unit.
  auto add = [&](const QString& state) {
    perks.push_back({state + "になる", state + "になりました。"});
  };
  // From 2 places to 5, the promise names the new total 5, the granted text the gain 3 and the
  // total 5.
  auto room = [&](const QString& kind, int KingBonus::* field) {
    int more = after.*field - (*before).*field;
    if (more <= 0) return;
    perks.push_back({kind + QString("アイテムが%1個、配置できるようになる").arg(after.*field),
                     kind + QString("の配置可能数が%1個ふえました。\n（配置可能数: %2個）")
                                .arg(more)
                                .arg(after.*field)});
  };
  // `from` counts only in the shown number, not in the comparison: a base of 100 and a field of 20
  // show 120.
  auto limit = [&](const QString& state, int KingBonus::* field, int from = 0) {
    if (after.*field > (*before).*field) add(state.arg(from + after.*field));
  };

  room("こもの", &KingBonus::smallObjPlaceNum);
  room("かべはり", &KingBonus::overWallPlaceNum);
  room("てんじょう", &KingBonus::ceilingPlaceNum);
  // The first chance above 0 is worded as a new ability without its percentage; later rises name
  // it.
  if (before->strokeMileRate == 0 && after.strokeMileRate > 0) {
    perks.push_back({"なでまわりでマイルボーナスがもらえるようになる",
                     "なでまわりでマイルボーナスが発生するようになりました。"});
  } else {
    limit("なでまわりでのマイルボーナス発生確率が%1%", &KingBonus::strokeMileRate);
  }
  limit("なでまわりのマイルボーナスの1日の獲得上限が%1", &KingBonus::strokeMileDailyLimit);
  if (after.placeTableAsObj != before->placeTableAsObj) add("テーブルをものとして配置できるよう");
  if (after.placeObjAsTable != before->placeObjAsTable) add("ものをテーブルとして配置できるよう");
  limit("マイル所持上限が%1", &KingBonus::maxMile, base.baseMaxMile);
  limit("友情ポイントの所持上限が%1", &KingBonus::maxFriendPoint, base.baseMaxFriendPoint);
  limit("部屋のレイアウト保存可能数が%1", &KingBonus::maxRoomLayout, base.baseMaxRoomLayout);
  if (int rate = after.friendStrokeMileRate; rate > before->friendStrokeMileRate) {
    perks.push_back(
        {QString("ぽむる友のマイルボーナス発生率が通常の＋%1%になる").arg(rate),
         QString("ぽむる友をなでた時のマイルボーナス発生率が、通常発生率の＋%1%になりました。")
             .arg(rate)});
  }
  // Taken from the upper tier alone, without a comparison.
  if (const Ref<ReduceMakeTime>& time = after.makeTime) {
    add(nameOrUnknown(time->itemInfo(), time->itemInfoId) +
        (time->needMin == 0 ? "の製造が即時完了するよう"
                            : QString("の製造時間が%1分").arg(time->needMin)));
  }
  return perks;
}

}  // namespace

QString KingBonusUtil::getBonusText(const Ref<KingBonus>& before, const Ref<KingBonus>& after) {
  if (!after) return "獲得できるボーナスはありません";
  std::vector<Perk> perks = perksBetween(before, *after);
  return perks.empty() ? "？？？" : perks.front().promised;
}

// `after` must not be null here, while `before` may be.
QString KingBonusUtil::getBonusExplainWhenLevelup(const Ref<KingBonus>& before,
                                                  const Ref<KingBonus>& after) {
  QString lines;
  for (const Perk& perk : perksBetween(before, *after)) lines += perk.granted + "\n";
  return lines;
}
