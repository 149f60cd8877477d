/*
 * Keeps one current background track and the settings for music and effects in a single shared
 * state, and drives XSound objects by them. playBgm replaces the track by way of stopBgm, or goes
 * to resumeBgm when it is the current one already. Pausing keeps the track with its position, and
 * stopping forgets it. isPlayingBgm is true only while there is a current track, and isHeld tells
 * a pause that a caller asked for from one that the return to the front may end.
 */
#include "zel/sound/XSoundManager.h"

#include "zel/util/NativeApplicationUtil.h"
#include "zel/util/OsUtil.h"

namespace {

struct State {
  Ref<XSound> currentBgm;
  bool isPlayingBgm = false;
  bool isPausing = false;   // while a pause fades out
  bool isResuming = false;  // while a resumed track fades in
  bool isHeld = false;      // until whoever paused it lets it go on
  bool muteBgm = false;
  bool muteSe = false;
  double bgmVolume = 0.5;
  double seVolume = 0.5;

  // Covers the fades of pausing and resuming, not the one with which playBgm starts a track.
  bool isFading() const { return isPausing || isResuming; }
  void endFading() { isPausing = isResuming = false; }
};

State& state() {
  static auto* manager = new State;  // outlives whatever plays a last sound at the end
  return *manager;
}

bool hasBgm(const char* caller) {
  if (state().currentBgm) return true;
  qDebug().noquote() << QStringLiteral("_currentBgm==nullのときに、%1を実行しています").arg(caller);
  return false;
}

/// What is to play meanwhile is heard when the player is back, and the root resumes the music. iOS
/// sees to that by itself.
bool isInBackground() {
  return !NativeApplicationUtil::isActive() && !OsUtil::isIos();
}

}  // namespace

void XSoundManager::playBgm(const Ref<XSound>& sound, double fadeTime) {
  State& now = state();
  if (sound && sound == now.currentBgm) return resumeBgm(fadeTime);
  // Worked out before stopBgm, which resets the flags that isFading reads.
  bool fades = fadeTime > 0 && !now.isFading();
  now.isHeld = false;
  if (now.currentBgm) stopBgm(fadeTime);
  if (!sound) return;
  sound->setIsBgm(true);
  now.currentBgm = sound;
  now.isPlayingBgm = true;
  bool waits = isInBackground();
  sound->setVolume(fades || waits ? 0 : now.bgmVolume);
  // If this track is still fading out from an earlier stopBgm, playing it ends that fade and drops
  // the listener that would have stopped it.
  sound->playLoop();
  // It was started silently just to be paused: that leaves a position, without which
  // XSound::resume would do nothing later.
  if (waits) return pauseBgm();
  if (fades) sound->fade(now.bgmVolume, fadeTime);
}

void XSoundManager::stopBgm(double fadeTime) {
  State& now = state();
  if (!hasBgm("stopBgm")) return;
  Ref<XSound> old = std::exchange(now.currentBgm, nullptr);
  now.isPlayingBgm = false;
  now.endFading();
  if (fadeTime > 0 && old->fade(0, fadeTime)) {
    old->sigCompleteFadeOut.addOnce(old.get(), &XSound::stop);
  } else {
    old->stop();
  }
}

void XSoundManager::pauseBgm(double fadeTime) {
  State& now = state();
  if (!hasBgm("pauseBgm")) return;
  now.isPlayingBgm = false;
  XSound* sound = now.currentBgm.get();
  bool fades = fadeTime > 0 && !now.isFading() && sound->isPlaying();
  now.endFading();
  // A pause during another pause or resume fade stops at once. So does one whose fade has nothing
  // to do, as at volume 0.
  if (!fades || !sound->fade(0, fadeTime)) return sound->stop();
  now.isPausing = true;
  // Noted now for a resumeBgm that comes before the fade ends, since resume needs a position. When
  // the fade completes, stop notes the later one.
  sound->recLastPosition();
  sound->sigCompleteFadeOut.addOnce(sound, [sound] {
    sound->stop();
    state().isPausing = false;
  });
}

bool XSoundManager::pauseBgmIfPlaying() {
  bool wasPlaying = isPlayingBgm();
  if (wasPlaying) pauseBgm();
  // A second call finds nothing playing and returns false, but leaves the hold of the first in
  // place.
  state().isHeld |= wasPlaying;
  return wasPlaying;
}

void XSoundManager::resumeBgmUnlessHeld() {
  if (!state().isHeld) resumeBgm();
}

void XSoundManager::resumeBgm(double fadeTime) {
  State& now = state();
  // Cleared even when the check below returns early: a resume asked for in the background is then
  // made up for by resumeBgmUnlessHeld.
  now.isHeld = false;
  if (now.isPlayingBgm || !hasBgm("resumeBgm") || isInBackground()) return;
  now.isPlayingBgm = true;
  XSound* sound = now.currentBgm.get();
  bool fades = fadeTime > 0 && !now.isFading();
  now.endFading();
  sound->setVolume(fades ? 0 : now.bgmVolume);
  sound->resume();
  if (!fades || !sound->fade(now.bgmVolume, fadeTime)) return;
  now.isResuming = true;
  sound->sigCompleteFadeIn.addOnce(sound, [] { state().isResuming = false; });
}

void XSoundManager::playSe(const Ref<XSound>& sound) {
  if (!NativeApplicationUtil::isActive()) return;
  // Comes before the volume and the playing, because it decides which mute switch they go by. The
  // sound must not be null.
  sound->setIsBgm(false);
  sound->setVolume(state().seVolume);
  sound->play();
}

bool XSoundManager::isPlayingBgm() {
  return state().isPlayingBgm;
}

const Ref<XSound>& XSoundManager::currentBgm() {
  return state().currentBgm;
}

double XSoundManager::bgmVolume() {
  return state().bgmVolume;
}

void XSoundManager::setBgmVolume(double volume) {
  State& now = state();
  now.bgmVolume = volume;
  // A paused track gets the new volume when resumeBgm sets it.
  if (now.isPlayingBgm) now.currentBgm->setVolume(volume);
}

double XSoundManager::seVolume() {
  return state().seVolume;
}

void XSoundManager::setSeVolume(double volume) {
  state().seVolume = volume;
}

bool XSoundManager::muteBgm() {
  return state().muteBgm;
}

void XSoundManager::setMuteBgm(bool mute) {
  State& now = state();
  // Set before muteOff, which reads this switch to find the volume to restore.
  now.muteBgm = mute;
  if (!now.currentBgm) return;
  mute ? now.currentBgm->muteOn() : now.currentBgm->muteOff();
}

bool XSoundManager::muteSe() {
  return state().muteSe;
}

void XSoundManager::setMuteSe(bool mute) {
  state().muteSe = mute;
}
