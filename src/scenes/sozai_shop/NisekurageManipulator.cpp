/*
 * Drives the host's talk as a loop of timed steps: start hides the balloon and waits, say picks a
 * line and shows it, and then start follows again. Both waits go through after, which uses the
 * actor's one update function, so a new wait replaces the pending one. choiceTalk greets first and
 * later draws from candidates, which reads the lineup and the viewer's counters afresh for each
 * line.
 */
#include "scenes/sozai_shop/NisekurageManipulator.h"

#include "model/player/UserData.h"
#include "platform/text/Text.h"
#include "scenes/room/Chara.h"
#include "scenes/sozai_shop/SozaiShopUtil.h"
#include "service/Services.h"
#include "service/shop/BottaShopService.h"
#include "zel/ui/component/TmButton.h"
#include "zel/util/RandomUtil.h"

NisekurageManipulator::NisekurageManipulator(Ref<TmButton> fukidashi, Ref<Text> text,
                                             Ref<Chara> chara, Ref<BottaItems> bottaItems)
    : bottaItems(std::move(bottaItems)),
      fukidashi_(std::move(fukidashi)),
      text_(std::move(text)),
      chara_(std::move(chara)) {}

NisekurageManipulator::~NisekurageManipulator() = default;

void NisekurageManipulator::setUp() {
  InvisibleActor::setUp();
  fukidashi_->setVisible(false);
  fukidashi_->sigTouch.add(this, [this] { start(6); });
}

void NisekurageManipulator::start(double delay) {
  fukidashi_->setVisible(false);
  action("stop_front");
  after(delay, [this] { say(); });
}

// Clearing the update function drops the pending step, which ends the loop until start is called.
// The character keeps his last action.
void NisekurageManipulator::stop() {
  fukidashi_->setVisible(false);
  clearUpdateFunc();
}

void NisekurageManipulator::action(const QString& name) {
  // Without a character the name isn't remembered either, as the condition stops at chara_.
  if (chara_ && std::exchange(action_, name) != name) chara_->setAction(name, /*forced=*/true);
}

void NisekurageManipulator::say() {
  NisekurageTalk talk = choiceTalk();
  action(talk.action);
  text_->setText(talk.text);
  fukidashi_->setVisible(true);
  // The pause after a line is 1.5 to 3 seconds: 15 to 30, divided by 10.
  after(talk.time, [this] { start(RandomUtil::generateInt(15, 30) / 10.); });
}

// Counts down by the time of each frame. The function doesn't remove itself, so the step must set
// a new one, as say and start do through after; otherwise it would run again in each frame. A wait
// of 0 ends at the next update.
void NisekurageManipulator::after(double seconds, std::function<void()> step) {
  setUpdateFunc([left = seconds, step = std::move(step)](double delta) mutable {
    if ((left -= delta) <= 0) step();
  });
}

NisekurageTalk NisekurageManipulator::choiceTalk() {
  // The flag belongs to this object, so a stop and a new start don't repeat the greeting.
  if (!std::exchange(hasGreeted_, true)) {
    return {"ojigi", 3, UserData::viewer()->userName + "殿\nいらっしゃいませ\nですぞ〜"};
  }
  std::vector<NisekurageTalk> talks = candidates(*bottaItems);
  // There is something to choose from in each state, since two of the lines are added without a
  // condition.
  return RandomUtil::oneOf(talks);
}

// Collects the lines whose condition holds, and each has the same place in the draw. The ranges
// overlap on purpose of variety: with one material won, the prayer, the "one more" line and the
// excited one all qualify; with four won, none of these does.
std::vector<NisekurageTalk> NisekurageManipulator::candidates(const BottaItems& lineup) {
  UserData& player = *UserData::viewer();
  int got = lineup.gotItemNum();
  int left = static_cast<int>(lineup.items.size()) - got;
  int tolmiDraws = player.bottaShopTolmiCounter.get();
  // True after the first or second draw with Tolmi. The lines about doubling and the reset of the
  // price belong to this stage, not to a player who hasn't drawn that way.
  bool hasBegun = tolmiDraws == 1 || tolmiDraws == 2;

  std::vector<NisekurageTalk> talks;
  auto add = [&](bool suits, const char* action, double time, const QString& text) {
    if (suits) talks.push_back({action, time, text});
  };
  add(got == 0, "shake_hip", 6.5,
      player.userName + "殿\nのためにとって\nおきのそざいを\nそろえましたぞ〜");
  add(got == 0, "hatena", 6.5,
      QString("そざいくじは\n1回%1Tで\nひけますぞ〜。\nとっても良心的な\n価格ですな！")
          .arg($botta().currentTolmiPrice()));
  add(got <= 2, "inoru", 4.5, "ほしいそざいが\n出ることを\nお祈りしてます\nぞ〜。");
  add(got >= 1 && got <= 3, "banzai", 4.5, "さあさあ、\nもう1個いかが\nですかな？");
  add(left == 1, "hatena", 5, "残るそざいも\nあと1個ですな。\nささ、どうしますかな？");
  add(left == 0, "banzai", 7,
      "むむ！すべての\nそざいを引き当て\nましたな〜。\nあとはほしい\nそざいを引き\n放題ですな！");
  add(true, "hee", 6, "どのそざいを\n入手できるかは\nランダムで\n決まりますぞ。");
  add(true, "kiran", 6, "1度入手した\nそざいは、2度め\n以降は出ないようにすることが\nできますぞ〜");
  add(SozaiShopUtil::enableWatchVideo(), "hee", 5,
      "動画広告を見ると\n無料で1個\nそざいを入手\nできますぞ〜。");
  add(hasBegun, "kobushi", 5, "トルミで1回\nくじを引くたびに\n価格は2倍に\nさせてもらいますぞ。");
  add(hasBegun, "hatena", 4.5, "トルミの価格は\n毎朝5時に\nリセットされますぞ。");
  add(got <= 3, "dokidoki", 6, "どのそざいが\n当たるか\nドキドキしますな");
  // For someone who has paid with Tolmi but not yet with K money: it tells him that the latter
  // doesn't double the price.
  add(player.bottaShopKmoneyCounter.get() == 0 && tolmiDraws > 0, "kiran", 5.5,
      "Kマネーでくじを\n引いても価格は\n2倍にはなりませんぞ〜。\n良心的ですなあ");
  return talks;
}
