/*
 * Animates a guest's gain of experience on his gauge. countup hands the points to a Counter, an
 * actor that the Director updates, and it feeds them one by one into the meter and the number
 * beside it. A full meter raises level_ at once, but the shown level and the new meter wait until
 * the celebration is over. complete skips all this and shows the final number.
 */
#include "scenes/party/play/GuestLevelGuage.h"

#include "zel/core/Director.h"
#include "zel/core/InvisibleActor.h"
#include "zel/display/Layouter.h"
#include "zel/font/BitmapFontTextField.h"
#include "zel/sound/SeAssets.h"
#include "zel/sound/XSoundManager.h"

/// Steps with the game, not with the room.
class GuestLevelGuage::Counter : public InvisibleActor {
 public:
  // The Ref to the gauge keeps it alive until the count has ended, even if it has left the screen.
  Counter(GuestLevelGuage* gauge, int exp) : gauge_(gauge), left_(exp) {}
  Completer<> done;

  void update(double) override {
    // This is the first update after the rest in celebrate. With the meter at 8 of 10 and 5 points
    // to add, two updates fill it, the effect rests, one update begins the new level, and three
    // more add the remainder.
    if (effect_) {
      std::exchange(effect_, nullptr)->removeFromParent();
      gauge_->beginLevel();
    } else if (left_ > 0 && !gauge_->isAtTop()) {
      --left_;
      gauge_->showNumber(++added_);
      if (gauge_->addPoint()) celebrate();
    } else {
      // Points left over at the top level are dropped. A gain of 0 comes straight here, so its
      // "+0" stays hidden.
      gauge_->showMaxAtTop();
      Director::removeActor(this);
      done.complete();
    }
  }

 private:
  void celebrate() {
    effect_ = $(Art::make("party/play/parts.svg#GuestLevelupEffect")).pos(-22, 6).addTo(gauge_);
    sleep(3);
    XSoundManager::playSe(SeAssets::getXSound("guest_levelup"));
    gauge_->sigLevelup.dispatch(gauge_->level_);
  }

  Ref<GuestLevelGuage> gauge_;
  int left_, added_ = 0;
  Ref<Node> effect_;
};

void GuestLevelGuage::setUp() {
  ViewOf::setUp();
  ctfLevel->setValue(level_);
  meterLevel->initialize(current_, max_);
}

Future<> GuestLevelGuage::countup(int addExp) {
  addNumber();
  XSoundManager::playSe(SeAssets::getXSound("sys_param_up"));
  auto counter = make<Counter>(this, addExp);
  Director::addActor(counter);
  return counter->done.future();
}

void GuestLevelGuage::complete(int num) {
  addNumber();
  showNumber(num);
  showMaxAtTop();
}

bool GuestLevelGuage::isAtTop() const {
  Ref<PartyEventGuestInfo> inEvent = guest_ ? guest_->eventGuestInfo() : nullptr;
  return inEvent && level_ >= inEvent->maxLevel;
}

bool GuestLevelGuage::addPoint() {
  meterLevel->setValue(meterLevel->value() + 1);
  if (meterLevel->value() < meterLevel->max) return false;
  ++level_;
  // The meter is left full and ctfLevel still shows the old level until beginLevel, so the player
  // sees the bar reach its end.
  return true;
}

void GuestLevelGuage::beginLevel() {
  ctfLevel->setValue(level_);
  // The top level has no next goal, so the bar is simply drawn full.
  if (isAtTop()) return meterLevel->initialize(100, 100);
  meterLevel->initialize(0, guest_->getNeedExp(level_));
}

void GuestLevelGuage::addNumber() {
  // A second count starts with a fresh number in place of the old one.
  if (number_) number_->removeFromParent();
  number_ = $(make<BitmapFontTextField>(80, 30, "+0", "guest_exp_up_text", 20, HAlign::RIGHT))
                .pos(40, 1)
                .name("gain")
                .visible(false)
                .addTo(this);
}

void GuestLevelGuage::showNumber(int num) {
  number_->setText("+" + QString::number(num));
  number_->setVisible(true);
}

void GuestLevelGuage::showMaxAtTop() {
  // Taking the number's own index puts the text just beneath it, so the number stays readable.
  // Hence addNumber has to come first.
  if (isAtTop())
    addCtfMax(int(std::ranges::find(children(), Ref<Node>(number_)) - children().begin()));
}

void GuestLevelGuage::addCtfMax(int index) {
  if (ctfMax_) return;
  ctfMax_ = $(Art::make("party/play/parts.svg#CTFGuestLevelMeterText"))
                .pos(meterLevel->x() + 41, meterLevel->y() - 2)
                .scale(0.9)
                .addToAt(this, index < 0 ? numChildren() : index);
}
