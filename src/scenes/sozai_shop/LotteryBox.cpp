/*
 * Plays the lottery box's animation as a chain of futures: shakes, pauses, a squeeze and the shot
 * of the icons. prepare must come before shootUp, because it makes the icons that shoot moves. The
 * steps are built from squash and wait, and each starts when the one before is done.
 */
#include "scenes/sozai_shop/LotteryBox.h"

#include "async/Tween.h"
#include "scenes/sozai_shop/LotteryItemIcons.h"
#include "zel/loader/SoundLoader.h"
#include "zel/sound/XSoundManager.h"

LotteryBox::LotteryBox() = default;

LotteryBox::~LotteryBox() = default;

void LotteryBox::prepare(const Ref<BottaItems>& lineup) {
  icons_ = mouth_->addChild(make<LotteryItemIcons>(lineup));
  // A failed load is swallowed: sound_ stays null, and the box plays silently.
  SoundLoader::load("app:/sound/se/pot.mp3")
      .then(this, [this](const Ref<Sound>& sound) { sound_ = make<XSound>(sound); }, [] {});
}

// The steps add up to 0.55 + 0.4 + 0.55 + 0.6 + 0.15 + 0.3 + 0.75 = 3.3 seconds.
Future<> LotteryBox::shootUp(const Ref<BottaItems>& lineup) {
  if (sound_) XSoundManager::playSe(sound_);
  return shakeTwice()
      .chain(this,
             [this] {
               sigSuspense.dispatch();
               return wait(0.4);
             })
      .chain(this, [this] { return shakeTwice(); })
      .chain(this, [this] { return wait(0.6); })
      .chain(this, [this] { return squash(0.2, 0.15); })
      .chain(this, [this] { return wait(0.3); })
      .chain(this, [this, lineup] { return shoot(lineup); });
}

// 0.1 makes the box 1.1 times as wide and 0.9 times as high, and 0 brings it back to rest. Both
// halves run for the same time, so the future of the front one stands for both.
Future<> LotteryBox::squash(double by, double seconds) {
  Tween::Traits shape{.scaleX = 1 + by, .scaleY = 1 - by};
  Tween::to(back_.get(), seconds, shape);
  return Tween::to(front_.get(), seconds, shape)->done();
}

Future<> LotteryBox::wait(double seconds) {
  return Tween::run(this, seconds, [](double) {})->done();
}

Future<> LotteryBox::shakeTwice() {
  auto shake = [this] { return squash(0.1, 0.15).chain(this, [this] { return squash(0, 0.1); }); };
  return shake().chain(this, [this] { return wait(0.05); }).chain(this, shake);
}

Future<> LotteryBox::shoot(const Ref<BottaItems>& lineup) {
  icons_->setY(0);
  icons_->startAnimation(lineup);
  // Not waited for: the box springs back while the icons are already flying.
  squash(0, 0.15);
  // The target takes away the offsets of box and mouth. With y() 600 and mouth_->y() -200 it is
  // -500, which is -100 for the box's parent.
  return Tween::to(icons_.get(), 0.75, {.y = -100 - y() - mouth_->y()}, Ease::SineOut)
      ->done()
      .then(this, [this] { icons_->stopAnimation(); });
}
