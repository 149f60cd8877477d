#pragma once

#include "platform/base/Signal.h"
#include "platform/sound/Sound.h"
#include "platform/time/Clock.h"

/// One playing of a sound. Where it stands and when it ends follows the game's clock alone, so that
/// all goes the same way without a sound card, and in tests that move the clock by hand.
class SoundChannel : public Object {
 public:
  SoundChannel(Ref<Sound> sound, double volume, int times, double from)
      : sound_(std::move(sound)), volume_(volume), times_(times), from_(from) {}

  /// After the last time through; not when it is stopped.
  Signal<> sigComplete;

  bool isPlaying() const { return timer_ != 0; }
  /// Milliseconds from the beginning of the sound; where it stopped or ended, after that.
  double position() const;
  double volume() const { return volume_; }
  void setVolume(double volume);  // from 0 to 1
  void stop();
  void dispose() override;

 protected:
  void setUp() override;

 private:
  double played() const;  // ms, all times through the sound in one row
  void end();

  Ref<Sound> sound_;
  double volume_;
  int times_;
  double from_;
  double startedAt_ = 0;  // when the first time through would have begun
  double stoppedAt_ = 0;
  Clock::Timer timer_ = 0;
  int voice_ = 0;  // 0 while it can't be heard
};
