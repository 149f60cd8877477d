#pragma once

#include "zel/sound/XSound.h"

/// Plays the game's music and effects. One track at a time is the background music: it loops until
/// another takes its place, and can be paused and go on. Effects play once, and only while the game
/// is in front. Fade times are in seconds.
///
/// A screen plays its track when it opens. One that opens another screen keeps `currentBgm` and
/// hands it back to `playBgm` when it returns; the track then goes on if it still is the current
/// one, and else starts anew.
class XSoundManager {
 public:
  XSoundManager() = delete;

  /// Nothing changes when that track plays already. No track at all stops the music. What comes
  /// while the game is in the background begins when the player is back.
  static void playBgm(const Ref<XSound>& sound, double fadeTime = 0);
  /// Stops the current track and forgets it.
  static void stopBgm(double fadeTime = 0);
  /// Stops the current track; it stays the current one and keeps its position.
  static void pauseBgm(double fadeTime = 0);
  /// Whether there was something to pause. Then it waits for the caller's `resumeBgm`, also when
  /// the game has been in the background meanwhile.
  static bool pauseBgmIfPlaying();
  static void resumeBgm(double fadeTime = 0);
  /// For when the game comes back to the front.
  static void resumeBgmUnlessHeld();

  /// An effect that still sounds starts anew.
  static void playSe(const Ref<XSound>& sound);

  static bool isPlayingBgm();              // also while muted
  static const Ref<XSound>& currentBgm();  // also while paused

  static double bgmVolume();
  static void setBgmVolume(double volume);
  static double seVolume();
  static void setSeVolume(double volume);  // for effects that are played from now on
  static bool muteBgm();
  static void setMuteBgm(bool mute);
  static bool muteSe();
  static void setMuteSe(bool mute);  // for effects that are played from now on
};
