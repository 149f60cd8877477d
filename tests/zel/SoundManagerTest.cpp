/*
 * Exercises music and effect playback against a driven clock: each step asks the static
 * XSoundManager for something, lets driver_.run() pass some seconds, then reads the track's
 * volume, playing state or position. The manager holds the current music track and the mute
 * switches, so calls within a test build on each other. The fixture supplies two tracks at the
 * usual volume of 0.5.
 */
#include <gtest/gtest.h>

#include "platform/driver/Driver.h"
#include "zel/sound/XSoundManager.h"
#include "zel/util/NativeApplicationUtil.h"

namespace {

class SoundManager : public testing::Test {
 protected:
  static Ref<XSound> sound(const QString& name) {
    return make<XSound>(*Sound::fromAsset("sound/" + name));
  }
  /// Where the track stands, in whole ms: it is remembered when it stops.
  static int position(const Ref<XSound>& track) {
    track->recLastPosition();
    return track->lastPosition();
  }

  // Declared before the tracks, so it exists when they are loaded and outlives them.
  Driver driver_;
  Ref<XSound> a_ = sound("bgm/pomul_theme.mp3");
  Ref<XSound> b_ = sound("se/sys_lvup.mp3");
};

TEST_F(SoundManager, PlaysOneTrackAtATime) {
  XSoundManager::playBgm(a_);
  EXPECT_EQ(a_->volume(), 0.5);
  driver_.run(1);
  // Asking again for the current track must not restart it, or the position would be 0.
  XSoundManager::playBgm(a_);
  EXPECT_EQ(position(a_), 1000);
  XSoundManager::pauseBgm();
  EXPECT_FALSE(XSoundManager::pauseBgmIfPlaying());
  EXPECT_FALSE(a_->isPlaying());
  EXPECT_EQ(XSoundManager::currentBgm(), a_);
  // Time spent paused doesn't count: 1000 ms before the pause and 1000 after it make 2000.
  driver_.run(5);
  XSoundManager::playBgm(a_);
  driver_.run(1);
  EXPECT_EQ(position(a_), 2000);
  XSoundManager::playBgm(b_);
  EXPECT_FALSE(a_->isPlaying());
  driver_.run(1);
  EXPECT_TRUE(b_->isPlaying());
  // Having been replaced by b_, this track begins at 0 and not at its old 2000.
  XSoundManager::playBgm(a_);
  EXPECT_EQ(position(a_), 0);
  XSoundManager::playBgm(nullptr);
  EXPECT_FALSE(XSoundManager::currentBgm());
  EXPECT_FALSE(XSoundManager::isPlayingBgm());
  XSoundManager::stopBgm();
  XSoundManager::resumeBgm();
}

TEST_F(SoundManager, FadesInStepsOfFiftyMilliseconds) {
  XSoundManager::playBgm(a_);
  driver_.run(1);
  // A fade of 0.2 s has four steps of 50 ms, each taking 0.5 / 4 = 0.125 off the volume. The
  // manager reports silence at once, while the track itself plays on until the fourth step.
  XSoundManager::pauseBgm(0.2);
  EXPECT_FALSE(XSoundManager::isPlayingBgm());
  for (double volume : {0.375, 0.25, 0.125}) {
    driver_.run(0.05);
    EXPECT_NEAR(a_->volume(), volume, 1e-9);
  }
  EXPECT_TRUE(a_->isPlaying());
  driver_.run(0.05);
  EXPECT_FALSE(a_->isPlaying());
  XSoundManager::resumeBgm();
  EXPECT_EQ(a_->volume(), 0.5);
  EXPECT_EQ(position(a_), 1200);

  // Called back while it fades out, it goes on from where the pause began, and stays.
  XSoundManager::pauseBgm(0.2);
  driver_.run(0.1);
  XSoundManager::resumeBgm(0.2);
  EXPECT_EQ(position(a_), 1200);
  driver_.run(1);
  EXPECT_TRUE(a_->isPlaying());
  EXPECT_EQ(a_->volume(), 0.5);

  XSoundManager::pauseBgm();
  XSoundManager::resumeBgm(1);
  driver_.run(0.5);
  EXPECT_NEAR(a_->volume(), 0.25, 1e-9);
  driver_.run(0.5);
  EXPECT_EQ(a_->volume(), 0.5);
}

TEST_F(SoundManager, EveryTrackThatFadesOutStops) {
  XSoundManager::playBgm(a_);
  // While b_ fades in, a_ fades out. Half a second later c replaces b_, so two fade-outs overlap,
  // and disposing of b_ must not disturb the others.
  XSoundManager::playBgm(b_, 1);
  driver_.run(0.5);
  auto c = sound("se/age.mp3");
  XSoundManager::playBgm(c, 1);
  b_->dispose();
  driver_.run(1.1);
  EXPECT_FALSE(a_->isPlaying());
  EXPECT_FALSE(b_->isPlaying());
  EXPECT_EQ(c->volume(), 0.5);
  XSoundManager::stopBgm(1);
  // Playing the current track again calls off its running fade-out, which would otherwise stop it
  // within the two seconds.
  XSoundManager::playBgm(c);
  driver_.run(2);
  EXPECT_TRUE(c->isPlaying());
  EXPECT_EQ(c->volume(), 0.5);
  // One that can't be heard yet has nothing to fade.
  XSoundManager::playBgm(a_, 1);
  XSoundManager::stopBgm(1);
  driver_.run(2);
  EXPECT_FALSE(a_->isPlaying());
}

TEST_F(SoundManager, MutesMusicAndEffectsApart) {
  XSoundManager::playBgm(a_);
  XSoundManager::setMuteBgm(true);
  EXPECT_EQ(a_->heardVolume(), 0);
  driver_.run(1);
  EXPECT_EQ(position(a_), 1000);
  XSoundManager::playSe(b_);
  EXPECT_EQ(b_->heardVolume(), 0.5);
  // Effects take the mute switch when they start, so the one already sounding stays at 0.5. Music
  // follows its switch at once.
  XSoundManager::setMuteSe(true);
  EXPECT_EQ(b_->heardVolume(), 0.5);
  XSoundManager::playSe(b_);
  EXPECT_EQ(b_->heardVolume(), 0);
  XSoundManager::setMuteBgm(false);
  EXPECT_EQ(a_->heardVolume(), 0.5);
  a_->setVolume(1.3);
  EXPECT_EQ(a_->volume(), 1);
  a_->setVolume(-0.2);
  EXPECT_EQ(a_->volume(), 0);
}

TEST_F(SoundManager, MusicThatBeginsInTheBackgroundWaitsForThePlayer) {
  XSoundManager::playBgm(a_);
  NativeApplicationUtil::setIsActive(false);
  XSoundManager::pauseBgm(0.2);
  XSoundManager::playBgm(a_);
  driver_.run(1);
  EXPECT_FALSE(a_->isPlaying());
  XSoundManager::playBgm(b_);  // its download took a while
  driver_.run(1);
  EXPECT_FALSE(b_->isPlaying());
  NativeApplicationUtil::setIsActive(true);
  // b_ became the current track without playing, so this starts it from 0.
  XSoundManager::resumeBgm();
  EXPECT_EQ(position(b_), 0);
  EXPECT_EQ(b_->heardVolume(), 0.5);
}

TEST_F(SoundManager, PlaysEffectsInFrontOnly) {
  int ends = 0;
  b_->sigCompletePlay.add(b_.get(), [&] { ++ends; });
  NativeApplicationUtil::setIsActive(false);
  XSoundManager::playSe(b_);
  EXPECT_FALSE(b_->isPlaying());
  NativeApplicationUtil::setIsActive(true);
  XSoundManager::playSe(b_);
  driver_.run(1);
  // Restarts the effect from 0, so two plays lead to one completion.
  XSoundManager::playSe(b_);
  EXPECT_EQ(position(b_), 0);
  driver_.run(10);
  EXPECT_EQ(ends, 1);
  b_->dispose();
  XSoundManager::playSe(b_);
  EXPECT_FALSE(b_->isPlaying());
}

}  // namespace
