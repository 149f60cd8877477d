/*
 * Loads and shows one interstitial, shared by all units. `show` loads first when nothing is ready
 * and then calls itself again; each showing is followed by an object of its own, which looks after
 * the timeout, the sound and the end.
 */
#include "helper/ad/AdmobInterstitialHelper.h"

#include "helper/ad/AdLoad.h"
#include "helper/ad/AdmobHelper.h"
#include "model/ClientConfig.h"
#include "model/DebugConfig.h"
#include "platform/base/App.h"
#include "platform/time/Clock.h"
#include "service/analytics/TapjoyAnalyticsHelper.h"
#include "zel/display/LoadingIconWithDark.h"
#include "zel/sound/XSoundManager.h"

namespace {

struct Interstitial {
  Ref<FullScreenAd> ad;
  Ref<AdLoad> load;
};

Interstitial& interstitial() {
  static auto* state = new PerProgram<Interstitial>;
  return *state;
}

/// From the request to show one until it has gone.
class InterstitialShowing : public Object {
 public:
  // The listener for the dismissal holds a reference to this object, since `show` keeps none;
  // without it the object could vanish while the ad is open. `dispose` ends that.
  Future<> start(FullScreenAd& ad, int timeoutSeconds) {
    ad.sigShown.add(this, &InterstitialShowing::onShown);
    ad.sigDismissed.add(this, [self = Ref(this)] { self->onDismissed(); });
    timer_ = Clock::after(this, timeoutSeconds, &InterstitialShowing::giveUp);
    ad.show();
    return done_.future();
  }

 private:
  // Stopping the timer limits only the wait for the ad: with 10 seconds, one that appears after 9
  // may stay open for a minute. Sound effects are muted only if music was playing.
  void onShown() {
    Clock::stop(timer_);
    LoadingIconWithDark::hide();
    hasPausedMusic_ = XSoundManager::pauseBgmIfPlaying();
    if (hasPausedMusic_) XSoundManager::setMuteSe(true);
    TapjoyAnalyticsHelper::trackAdEvent(AdEventName::SHOW, AdNetwork::ADMOB, AdType::INTERSTITIAL);
  }
  void onDismissed() {
    if (hasPausedMusic_) XSoundManager::resumeBgm();
    // Goes by the player's setting, so effects he has turned off stay off.
    XSoundManager::setMuteSe(!ClientConfig::instance().enableSe);
    done_.complete();
    dispose();
  }
  void giveUp() {
    LoadingIconWithDark::hide();
    done_.completeError(Error("timeout"));
    dispose();
  }

  Completer<> done_;
  Clock::Timer timer_ = 0;
  bool hasPausedMusic_ = false;
};

}  // namespace

void AdmobInterstitialHelper::init() {
  AdmobHelper::initialize();
  if (interstitial().ad) return;
  interstitial().ad = make<FullScreenAd>(FullScreenAd::Kind::Interstitial);
  interstitial().load = make<AdLoad>(interstitial().ad, AdType::INTERSTITIAL);
}

// Empties both fields in one step, so that the next `init` makes a new ad and loader.
void AdmobInterstitialHelper::reset() {
  if (auto load = std::exchange(interstitial(), {}).load) load->dispose();
}

Future<> AdmobInterstitialHelper::preload(const QString& unitId) {
  if (!AdService::supportsInterstitials()) return Futures::error(Error("unsupported"));
  init();
  return interstitial().load->start(unitId);
}

Future<> AdmobInterstitialHelper::show(const QString& unitId, int timeoutSeconds) {
  // Fails before anything is loaded, so that development builds can try out the failure.
  if (DebugConfig::isDevelopment && DebugConfig::AD_INTERSTITIAL_FORCED_NO_FILL) {
    return Futures::error(AdService::loadError(AdService::InternalError));
  }
  init();
  if (!interstitial().ad->isLoaded()) {
    return preload(unitId).chain(app(), [=] { return show(unitId, timeoutSeconds); });
  }
  return make<InterstitialShowing>()->start(*interstitial().ad, timeoutSeconds);
}
