/*
 * Runs the creature by one update function at a time: idle waits, stepOn works through a queue of
 * steps, and walk watches a walk of two legs. Everything comes back to rest unless then_ holds
 * something to follow. call, poke and stroke break in from outside and reset alone_, which sends
 * the creature to sleep once it has passed its limit.
 */
#include "scenes/room/CharaLife.h"

#include <algorithm>

#include "scenes/room/EmotionEffect.h"
#include "zel/util/RandomUtil.h"

namespace {

constexpr double SleepAfter = 45;  // seconds alone
constexpr double Forever = std::numeric_limits<double>::infinity();
// Where it may stand, in room units: not in the furniture, and never behind the screen's edge.
constexpr QRectF Floor(62, 246, 370, 116);
constexpr double FarAway = 150;  // it runs there

double between(double from, double to) {
  return from + (to - from) * RandomUtil::generateInt(0, 1000) / 1000;
}

QPointF inside(QPointF place) {
  return {std::clamp(place.x(), Floor.left(), Floor.right()),
          std::clamp(place.y(), Floor.top(), Floor.bottom())};
}

}  // namespace

void CharaLife::setUp() {
  InvisibleActor::setUp();
  rest();
}

void CharaLife::play(std::deque<Step> steps) {
  steps_ = std::move(steps);
  // Whoever wants something to follow must set then_ after this call, as wakeUp and call do.
  then_ = nullptr;
  nextStep();
}

void CharaLife::nextStep() {
  const Step& step = steps_.front();
  chara_->removeEmotion();
  // Forced, because the clip may still stand on the same label from an earlier step and has to
  // begin anew.
  chara_->setAction(step.action, true);
  if (step.emotion >= 0) chara_->addEmotion(step.emotion, step.emotionY);
  setUpdateFunc(&CharaLife::stepOn);
}

void CharaLife::stepOn() {
  // Holding the time at 0 while the action plays makes the seconds count from its end: "hatena"
  // with 0.7 stays 0.7 seconds on its last frame.
  if (chara_->isPlaying) return setUpdateTime(0);
  if (updateTime() < steps_.front().seconds) return;
  steps_.pop_front();
  if (!steps_.empty()) return nextStep();
  // Emptied before the call, since what follows may itself play steps and set a new then_.
  if (auto then = std::exchange(then_, nullptr)) return then();
  rest();
}

void CharaLife::rest() {
  called_ = false;
  chara_->removeEmotion();
  chara_->setAction("stop_front");
  pause_ = between(1.6, 4.5);
  setUpdateFunc(&CharaLife::idle);
}

void CharaLife::idle(double delta) {
  alone_ += delta;
  if (updateTime() < pause_) return;
  alone_ > SleepAfter ? fallAsleep() : doSomething();
}

void CharaLife::doSomething() {
  alone_ += 3;  // about as long as any of this takes
  int choice = RandomUtil::generateInt(0, 9);
  // Avoids the same number twice running: 2 after 2 becomes 3, and 9 after 9 becomes 0.
  if (choice == last_) choice = (choice + 1) % 10;
  last_ = choice;
  switch (choice) {
    case 0:
      return play({{"stop_left", between(0.7, 1.4)}, {"stop_front", 0.4}, {"stop_right", 0.9}});
    case 1:
      return play({{"kyorokyoro", 1.3}});
    case 2:
      return play({{"ojigi", 0.3}, {"ukiuki", 2, EmotionEffect::ID_ONPU}});
    case 3:
      return play({{"hatena", 0.7, EmotionEffect::ID_HATENA}});
    case 4:
      return play({{"sit_front"}, {"sitting_front", between(3, 6)}});
    case 5:
      return play({{"gogo", 0.3}, {"tehehe", 0.2}});
    case 6:
      return play({{"taiso1", 6}});
    default:
      // Numbers 7 to 9 stroll. The goal is held to the floor: from x 400, 100 to the right ends at
      // 432.
      goal_ = inside({chara_->x() + between(60, 150) * (RandomUtil::generateInt(0, 1) ? 1 : -1),
                      between(Floor.top() + 40, Floor.bottom())});
      return go();
  }
}

void CharaLife::fallAsleep() {
  play({{"tameiki", 0.2},
        {"sit_front"},
        {"sitting_front", 2.5},
        {"sleep_front", Forever, EmotionEffect::ID_ZZZ, 26}});
  // It counts as asleep from the first yawn, so a call in the meantime also goes through waking
  // up. The last step never runs out; only wakeUp or stroke ends it.
  asleep_ = true;
}

void CharaLife::wakeUp(std::function<void()> then) {
  asleep_ = false;
  play({{"after_sleep", 0.2}});
  then_ = std::move(then);
}

void CharaLife::notice() {
  alone_ = 0;
}

void CharaLife::call(QPointF place) {
  notice();
  goal_ = inside(place);
  called_ = true;
  auto come = [this] {
    play({{"stop_front", 0.25, EmotionEffect::ID_BIKKURI_SMALL}});
    called_ = true;
    then_ = [this] { go(); };
  };
  if (asleep_) return wakeUp(come);
  if (then_) return;  // it has already pricked up its ears, or is still stretching
  chara_->isWalking() ? go() : come();
}

void CharaLife::go() {
  bool isFar = std::abs(goal_.x() - chara_->x()) > FarAway;
  chara_->removeEmotion();
  called_&& isFar ? chara_->runYoko(goal_.x()) : chara_->walkYoko(goal_.x());
  setUpdateFunc(&CharaLife::walk);
}

void CharaLife::walk() {
  if (chara_->isWalking()) return;
  // The sideways leg comes first; once it is over, this starts the one in depth and the next
  // updates wait for that.
  if (std::abs(goal_.y() - chara_->y()) > 2) return chara_->walkTate(goal_.y());
  called_ ? arrive() : rest();
}

void CharaLife::arrive() {
  play({{"stop_front", 0.2}, {"ukiuki", 1, EmotionEffect::ID_ONPU}});
}

void CharaLife::poke() {
  notice();
  if (asleep_) return wakeUp(nullptr);
  if (then_) return;
  constexpr const char* answers[] = {"tehehe", "kiran", "good_taste"};
  play({{"stop_front", 0.1}, {answers[RandomUtil::generateInt(0, 2)], 0.4}});
}

void CharaLife::stroke(QPointF hand) {
  notice();
  asleep_ = false;
  // Only the first touch stops whatever was going on. With no update function left, nothing else
  // happens until endStroke plays its thanks.
  if (!hand_) {
    steps_.clear();
    then_ = nullptr;
    clearUpdateFunc();
    chara_->removeEmotion();
    chara_->setAction("nadenade");
    hand_ = chara_->addChild(Art::make<Clip>("chara/hand.svg"));
  }
  // The drawn hand stays on the head: a touch at (50, -60) shows it at (36, -84).
  hand_->setPosition(std::clamp(hand.x(), -36.0, 36.0), std::clamp(hand.y(), -112.0, -84.0));
}

void CharaLife::endStroke() {
  if (!hand_) return;
  std::exchange(hand_, nullptr)->removeFromParent();
  play({{"yorokobi", 2, EmotionEffect::ID_HEART}, {"stop_front", 0.3}, {"tehehe", 0.3}});
}
