/*
 * Shows a countdown in place of an ad and tells through signals when the reward is earned and when
 * the panel has gone. One static reference holds the open panel: opening sets it, touches find the
 * panel through it, and closing empties it.
 */
#include "platform/ads/PracticeAdPanel.h"

#include "platform/ads/PracticeAds.h"
#include "platform/stage/Stage.h"
#include "platform/time/Clock.h"

namespace {

Ref<PracticeAdPanel>& openPanel() {
  static auto* panel = new Ref<PracticeAdPanel>;
  return *panel;
}

}  // namespace

Ref<PracticeAdPanel> PracticeAdPanel::open(bool isVideo) {
  auto panel = openPanel() = Stage::get().addChild(make<PracticeAdPanel>());
  panel->setName("practiceAd");
  panel->isVideo_ = isVideo;
  panel->play();
  return panel;
}

bool PracticeAdPanel::isOpen() {
  return static_cast<bool>(openPanel());
}

void PracticeAdPanel::play() {
  showCount();
  auto outcome = PracticeAds::outcome();
  if (outcome == PracticeAds::Outcome::ByHand) {
    Clock::every(this, 1, &PracticeAdPanel::countDown, secondsLeft_);
    return;
  }
  if (outcome == PracticeAds::Outcome::Reward) {
    Clock::every(this, 0.1, &PracticeAdPanel::countDown, secondsLeft_);
  }
  // With 0.1 between them, the three ticks of a reward are over at 0.3, so the reward comes before
  // the panel closes at 0.6.
  Clock::after(this, 0.6, &PracticeAdPanel::dismiss);
}

void PracticeAdPanel::countDown() {
  --secondsLeft_;
  showCount();
  if (secondsLeft_ == 0 && isVideo_) sigReward.dispatch();
}

void PracticeAdPanel::showCount() {
  bool isOver = secondsLeft_ == 0;
  tfCount->setText(isOver ? "おわり" : QString::number(secondsLeft_));
  if (!isVideo_) return tfAdNote->setText("右上のボタンでとじられます");
  tfAdNote->setText(isOver ? "特典がもらえます。右上のボタンでとじてください"
                           : "さいごまで見ると、特典がもらえます");
}

void PracticeAdPanel::dismiss() {
  // The shared reference is emptied first, so whoever hears sigClose finds no panel open, and a
  // second call does nothing. The local one keeps the panel alive to the end.
  Ref<PracticeAdPanel> panel = std::exchange(openPanel(), nullptr);
  if (!panel) return;
  panel->removeFromParent();
  panel->sigClose.dispatch();
  panel->dispose();
}

bool PracticeAdPanel::take(const TouchEvent& event) {
  Ref<PracticeAdPanel> panel = openPanel();
  if (!panel) return false;
  bool isOnButton = panel->btnCloseAd->boundsIn(Stage::get()).contains(event.stage);
  if (event.phase == TouchEvent::Phase::Begin) {
    panel->isPressed_ = isOnButton;
    return true;
  }
  // The game hears the rest: a finger may have been down on it when the panel came.
  if (event.phase == TouchEvent::Phase::Move) return false;
  // A press counts when it both begins and ends on the button. Whatever phase gets this far clears
  // it.
  if (std::exchange(panel->isPressed_, false) && isOnButton &&
      event.phase == TouchEvent::Phase::End) {
    dismiss();
    return true;
  }
  return false;
}
