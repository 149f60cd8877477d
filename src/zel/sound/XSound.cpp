/*
 * Plays a sound on a channel of its own and moves the volume in timed steps for fades. The wanted
 * volume is kept apart from the heard one, which is 0 while the manager's switch mutes this kind
 * of sound, so unmuting can restore it.
 */
#include "zel/sound/XSound.h"

#include "zel/sound/XSoundManager.h"

void XSound::play(int count, double position) {
  stop();
  // Has to follow stop, which has just noted the position of the earlier playing.
  lastPosition_ = -1;
  count_ = count;
  if (!sound_) return;
  channel_ = sound_->play(effectiveVolume(), count, position);
  // An effect may sound longer than anyone holds it.
  channel_->sigComplete.add(channel_.get(), [self = WeakRef<XSound>(this)] {
    if (Ref<XSound> sound = self.lock()) sound->sigCompletePlay.dispatch(sound.get());
  });
}

void XSound::stop() {
  endFade();
  if (!isPlaying()) return;
  // Must come before the channel stops, as a position is noted only while it plays.
  recLastPosition();
  channel_->stop();
}

void XSound::recLastPosition() {
  if (isPlaying()) lastPosition_ = static_cast<int>(channel_->position());
}

void XSound::resume() {
  if (lastPosition_ >= 0) play(count_, lastPosition_);
}

void XSound::setVolume(double volume) {
  volume_ = std::clamp(volume, 0.0, 1.0);
  if (isPlaying()) channel_->setVolume(effectiveVolume());
}

void XSound::muteOn() {
  if (isPlaying()) channel_->setVolume(0);
}

double XSound::effectiveVolume() const {
  bool muted = isBgm_ ? XSoundManager::muteBgm() : XSoundManager::muteSe();
  return muted ? 0 : volume_;
}

bool XSound::fade(double volume, double time) {
  constexpr double Tick = 0.05;
  // This also clears the listeners for the fade's end, so callers add theirs after fade has
  // returned true.
  endFade();
  if (!isPlaying() || volume_ == volume) return false;
  toVolume_ = volume;
  // From 0.5 to 0 in one second takes 20 steps of -0.025; a time below one tick makes a single
  // step.
  stepVolume_ = (volume - volume_) / std::max(time / Tick, 1.0);
  timer_ = Clock::every(this, Tick, &XSound::stepFade);
  return true;
}

void XSound::stepFade() {
  // Twenty steps of a half don't quite add up to ten.
  constexpr double Rounding = 1e-9;
  setVolume(volume_ + stepVolume_);
  bool rises = stepVolume_ > 0;
  if (rises ? volume_ < toVolume_ - Rounding : volume_ > toVolume_ + Rounding) return;
  setVolume(toVolume_);
  Clock::stop(std::exchange(timer_, 0));
  (rises ? sigCompleteFadeIn : sigCompleteFadeOut).dispatch(this);
}

void XSound::endFade() {
  Clock::stop(std::exchange(timer_, 0));
  sigCompleteFadeIn.removeAll();
  sigCompleteFadeOut.removeAll();
}
