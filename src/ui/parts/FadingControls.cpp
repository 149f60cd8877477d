#include "ui/parts/FadingControls.h"

#include "async/Tween.h"
#include "zel/core/Director.h"

FadingControls::FadingControls(std::vector<Node*> parts) : parts_(std::move(parts)) {}
FadingControls::~FadingControls() = default;

void FadingControls::startTimer(double seconds) {
  stopTimer();
  timer_ = Director::delayCall(this, seconds, &FadingControls::fadeOut);
}

void FadingControls::stopTimer() {
  if (auto timer = std::exchange(timer_, nullptr)) Director::removeDealyCall(timer);
}

void FadingControls::fadeOut() {
  if (!std::exchange(isFadedOut_, true)) {
    fadeTo(0, 0.3);
    fades_.back()->done().then(this, [this] { sigGone.dispatch(); });
  }
  sigFadeOut.dispatch();
}

bool FadingControls::fadeIn() {
  if (!std::exchange(isFadedOut_, false)) return false;
  fadeTo(1, 0.2);
  return true;
}

void FadingControls::fadeTo(double alpha, double seconds) {
  for (const Ref<Tween>& fade : std::exchange(fades_, {})) fade->stop();
  for (Node* part : parts_) {
    fades_.push_back(Tween::to(part, seconds, {.alpha = alpha}, Ease::CubicOut));
  }
}
