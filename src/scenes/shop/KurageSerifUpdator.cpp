/*
 * Alternates between a line and a silence by means of isLineDue_ and sleep. The constructor
 * chooses the list of lines for the type, refreshSoon draws one and shows it, and update either
 * does that or hides the field, then sleeps until the next turn.
 */
#include "scenes/shop/KurageSerifUpdator.h"

#include "model/Master.h"
#include "model/player/UserData.h"
#include "zel/util/RandomUtil.h"

namespace {

QStringList shopLines() {
  return {
      "フフフ…\nボクのショップへようこそ。\n商品は毎日いれかえているから、見逃さないようにね",
      "ショップレベルが上がると、どんどん貴重なアイテムが販売されるようになるよ。フフフ…",
      "アイテムを集めることで賞状がもらえることがあるって知っているかい？\nフフフ…",
      "フフフ…、買いたいけどお金がたりない場合は、取り置きをすることもできるよ。しかも無料だよ。",
      "持っていないアイテムをみつけたら、どんどんゲットした方がいいと思うよ。そうすればショップレベルが上がるからね。フフフ…",
  };
}

QStringList vipShopLines() {
  return {
      "フフフ…\nKマネーだけで購入できるVIPなアイテムを取りそろえているよ。",
      "シャッフルチケットを使えば、通常ショップのアイテムを即座に再入荷させることができるよ。フフフ…",
      "友情バッジを使うと48時間、協力バイトに行けるようになるよ。協力バイトはバイト代が3倍になるんだよ。フフフ…",
      "フフフ…、ハッピーフラワーを使うと48時間、入手するハッピーが3倍になるよ。はやくレベルアップしたい時に使ってみてよ。",
      "フフフ…、ゲンキウォーターを使うと瞬時につかれが全回復するよ。",
      "Kマネーはトルミに両替することができるから、お金が入り用のときは活用してみてよ。フフフ…",
  };
}

// The lines are put together once, at construction, so later changes of price or level do not
// reach them.
QStringList airportLines() {
  const Versions& prices = *Master::versions();
  QStringList lines{
      "フフフ…\nここはクラゲ空港。\n瞬間旅行に出かけてみないかい？",
      "瞬間旅行では24時間おでかけをしていても、外では1分しか経過していないから\n現実を忘れて\nレジャーを楽しめるんだよ。",
      "おでかけに必要な\nマイルは、バイトをするとためることができるよ。",
      "おでかけレベルが\n上がると、新しい\nおでかけ先に\n行けるようになるよ",
      "おでかけをすると、わずかだけど\nつかれが減るよ。\nフフフ…",
      QString("マイルがない場合はKマネーでも\nおでかけできるよ。\n\n料金は一律%1Kだよ")
          .arg(prices.kmoneyTravelCost),
      "おみやげで手に入るアイテムは、\nそれぞれ入手確率が異なるんだよ。\n\nレアアイテムを\nゲットできると\nいいね。フフフ…",
      QString(
          "おみやげを持って\nかえれる数は\n1個までだけど…\n\n%1K払えば増やす\nことができるよ。\nフフフ…")
          .arg(prices.expandGiftBagSizeCost),
      "「ぽむるてき石」はとてもレアだよ。\n\n見つけたら、ぜひ\nゲットしておきたいね。\nフフフ…",
  };
  const UserData& player = *UserData::viewer();
  // The two level checks are independent: with travel level 3 and atelier level 4 both extra lines
  // join the list.
  if (player.travelLevel <= 3) {
    lines << "新しいバイトを\nするために必要な\nアイテムを製造するには「働き者の汗」が必要だよ。";
  }
  if (player.atelierLevel >= 4) {
    lines
        << "「達人の心」が\nあれば、Proバイト\nよりさらに上級の\n達人バイトをする\nためのアイテムを\n製造できるよ。\nフフフ…";
  }
  return lines;
}

}  // namespace

KurageSerifUpdator::KurageSerifUpdator(Type type, Ref<FTETextField> field, double interval)
    : textField(std::move(field)),
      candidate_(type == Type::Normal ? shopLines()
                 : type == Type::Vip  ? vipShopLines()
                                      : airportLines()),
      interval_(interval) {
  // Goes through the member, as the parameter has been moved from by now.
  textField->keepWords();
}

void KurageSerifUpdator::refreshSoon() {
  // Nothing here remembers the last line, so the same one may be drawn twice running.
  textField->setText(RandomUtil::oneOf(candidate_));
  textField->setVisible(true);
  // Makes the next update hide this line, even when the call came in the middle of a silence.
  isLineDue_ = false;
  sleep(interval_);
}

void KurageSerifUpdator::update(double) {
  // isLineDue_ starts as true, so the first update shows a line. With an interval of 7 the line is
  // hidden after 7 seconds and the next comes 0.7 later.
  if (isLineDue_) return refreshSoon();
  textField->setVisible(false);
  isLineDue_ = true;
  sleep(0.7);
}
