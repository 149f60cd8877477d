/*
 * Runs one playing on a Clock timer, while SoundOutput merely makes it heard. A nonzero timer_
 * means that it plays; voice_ comes and goes with the volume.
 */
#include "platform/sound/SoundChannel.h"

#include "platform/base/ClassInfo.h"
#include "platform/sound/SoundOutput.h"

void SoundChannel::setUp() {
  Object::setUp();
  from_ = std::clamp(from_, 0.0, sound_->length());
  times_ = std::max(times_, 1);
  // Set back by from_, so that played() starts there and not at 0.
  startedAt_ = Clock::now() - from_;
  // Three times through 2000 ms, from 500, leave 5500 ms.
  double left = times_ * sound_->length() - from_;
  timer_ = Clock::after(this, left / 1000, &SoundChannel::end);
  // Comes after the timer, without which setVolume would start no voice.
  setVolume(volume_);
}

double SoundChannel::played() const {
  return (isPlaying() ? Clock::now() : stoppedAt_) - startedAt_;
}

double SoundChannel::position() const {
  double all = times_ * sound_->length();
  // At the very end the remainder would be 0, the beginning again.
  return played() >= all ? sound_->length() : std::fmod(played(), sound_->length());
}

void SoundChannel::setVolume(double volume) {
  volume_ = std::clamp(volume, 0.0, 1.0);
  if (!isPlaying() || Clock::isFrozen()) return;
  // What is muted costs nothing, and a player who never hears the game never opens the device.
  if (volume_ == 0) {
    SoundOutput::get().stop(std::exchange(voice_, 0));
  } else if (voice_ != 0) {
    SoundOutput::get().setVolume(voice_, volume_);
  } else {
    // After a mute, a new voice joins in where the sound would be by now.
    voice_ = SoundOutput::get().start(sound_->bytes(), volume_, times_, played());
  }
}

void SoundChannel::stop() {
  if (!isPlaying()) return;
  stoppedAt_ = Clock::now();
  Clock::stop(std::exchange(timer_, 0));
  if (voice_ != 0) SoundOutput::get().stop(std::exchange(voice_, 0));
}

void SoundChannel::end() {
  stoppedAt_ = Clock::now();
  timer_ = 0;
  voice_ = 0;  // its last moments are still on their way to the ear
  sigComplete.dispatch();
}

void SoundChannel::dispose() {
  stop();
  Object::dispose();
}
