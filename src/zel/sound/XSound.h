#pragma once

#include "platform/sound/SoundChannel.h"

/// One track or effect, as the sound manager plays it: on a single channel, with fades, and with a
/// position that is kept while it is stopped. A track is known by its object; two objects over the
/// same file are two tracks.
class XSound : public Object {
 public:
  explicit XSound(Ref<Sound> sound, double volume = 1, QString name = {})
      : sound_(std::move(sound)), volume_(volume), name_(std::move(name)) {}

  const QString& name() const { return name_; }
  bool isPlaying() const { return channel_ && channel_->isPlaying(); }
  /// Lets the sound go, so that it can't be played again. What is heard of it now goes on, its fade
  /// included.
  void dispose() override { sound_ = nullptr; }
  void dropCallbacks() override {}

  // What follows is for `XSoundManager`.

  Signal<XSound*> sigCompletePlay;
  Signal<XSound*> sigCompleteFadeIn;
  Signal<XSound*> sigCompleteFadeOut;

  /// Plays so many times, the first time from that position in ms. Ends a fade that is under way.
  void play(int count = 1, double position = 0);
  void playLoop() { play(Sound::Endless); }
  void stop();
  void recLastPosition();
  int lastPosition() const { return lastPosition_; }  // ms; -1 when none is remembered
  /// Plays on from where it was stopped or remembered; nothing when it never was.
  void resume();

  double volume() const { return volume_; }
  void setVolume(double volume);
  double heardVolume() const { return isPlaying() ? channel_->volume() : 0; }
  /// Slides to that volume in so many seconds, and tells when it's there. False, with nothing to
  /// wait for, when it can't be heard or has that volume already.
  bool fade(double volume, double time);

  /// Whether the switch for music or the one for effects silences it.
  bool isBgm() const { return isBgm_; }
  void setIsBgm(bool isBgm) { isBgm_ = isBgm; }
  void muteOn();
  void muteOff() { setVolume(volume_); }

 private:
  double effectiveVolume() const;
  void stepFade();
  void endFade();

  Ref<Sound> sound_;
  Ref<SoundChannel> channel_;
  double volume_;
  QString name_;
  int lastPosition_ = -1;
  int count_ = 1;
  double toVolume_ = 0;
  double stepVolume_ = 0;
  Clock::Timer timer_ = 0;
  bool isBgm_ = false;
};
