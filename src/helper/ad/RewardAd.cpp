/*
 * Gives the rewarded video and the interstitial one common form: each loads its unit, plays it and
 * answers with a `PlayResult`, and errors of the network become an `AdError`.
 */
#include "helper/ad/RewardAd.h"

#include "helper/ad/AdError.h"
#include "helper/ad/AdmobHelper.h"
#include "helper/ad/AdmobInterstitialHelper.h"
#include "helper/ad/AdmobUnitIds.h"
#include "platform/base/App.h"
#include "zel/sound/XSoundManager.h"

namespace {

// A success passes through unchanged; an error keeps its cause and is marked as no-fill or not.
template <class T>
Future<T> failingAsAd(const Future<T>& step) {
  return step.recover(app(), [](const Error& error) {
    return Result<T>(AdError::of(AdmobHelper::isNoFill(error), error));
  });
}

}  // namespace

Future<> AdmobRewardVideoAd::preload() {
  return failingAsAd(AdmobHelper::preload(AdmobUnitIds::getByPattern(pattern).reward));
}

Future<PlayResult> AdmobRewardVideoAd::play(Object* asker) {
  return preload().chain(asker, [unit = AdmobUnitIds::getByPattern(pattern).reward] {
    // Comes after the load, so the music plays on while the player waits. It resumes when the ad
    // closes or fails, but only if it was paused here.
    bool hasPausedMusic = XSoundManager::pauseBgmIfPlaying();
    auto resume = [hasPausedMusic] {
      if (hasPausedMusic) XSoundManager::resumeBgm();
    };
    return failingAsAd(AdmobHelper::play(unit).then(
        app(), [resume](const PlayResult& result) { result.onCloseAd.then(app(), resume); },
        resume));
  });
}

Future<> AdmobInterstitialAd::preload() {
  return failingAsAd(
      AdmobInterstitialHelper::preload(AdmobUnitIds::getByPattern(pattern).interstitial));
}

Future<PlayResult> AdmobInterstitialAd::play(Object* asker) {
  return preload().chain(asker, [unit = AdmobUnitIds::getByPattern(pattern).interstitial] {
    // `show` completes at the dismissal, so the ad has closed by now and the reward is due.
    return failingAsAd(AdmobInterstitialHelper::show(unit)).chain(app(), [] {
      return PlayResult::closed(true);
    });
  });
}
