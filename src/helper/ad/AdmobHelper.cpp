/*
 * Holds the state of the ad network: one rewarded video with its loader, and one ad for the start
 * of the game. `initialize` runs before each load, and `play` loads when nothing is ready. The ad
 * at the start is in two steps: `showAppOpenAd` doesn't load, so `loadAppOpenAd` must have
 * completed before. Mute and volume go either to the network or to `AdmobSetVolume`.
 */
#include "helper/ad/AdmobHelper.h"

#include "helper/ad/AdLoad.h"
#include "model/ClientConfig.h"
#include "model/player/UserData.h"
#include "platform/base/App.h"
#include "quorbi/Quorbi.h"
#include "service/analytics/TapjoyAnalyticsHelper.h"
#include "util/TamveloSetting.h"

namespace {

struct Admob {
  Ref<FullScreenAd> video;  // null until the network is set up
  Ref<AdLoad> videoLoad;

  // The two futures are kept after they complete, so later callers get the first outcome again.
  Ref<FullScreenAd> appOpen;
  Future<> appOpenLoad;
  Future<bool> appOpenShow;
  bool isPreparingAppOpen = false, isShowingAppOpen = false;
};

// Allocated once and never deleted, so it can still be reached while static objects are being
// destroyed at exit.
Admob& admob() {
  static auto* state = new PerProgram<Admob>;
  return *state;
}

void reportVideo(const char* event) {
  TapjoyAnalyticsHelper::trackAdEvent(event, AdNetwork::ADMOB, AdType::REWARDED_VIDEO);
}

// The result completes at the reward, or at the closing if there was none. A watched video gives
// `rewarded` true first and `closed` true later; one broken off gives false for both at the same
// moment. `showing` owns the listeners, and disposing of it takes them off the video, which is
// used again for the next play.
Future<PlayResult> showVideo(FullScreenAd& video) {
  Completer<PlayResult> result;
  Completer<bool> closed;
  auto showing = make<Object>();
  video.sigRewardEarned.add(showing.get(),
                            [=] { result.complete(PlayResult{true, closed.future()}); });
  video.sigDismissed.add(showing.get(), [=] {
    // Read before the next `complete`, after which it would be true in either case.
    bool rewarded = result.isCompleted();
    reportVideo(rewarded ? AdEventName::COMPLETE_PLAY : AdEventName::CANCEL_PLAY);
    result.complete(PlayResult{false, closed.future()});
    closed.complete(rewarded);
    showing->dispose();
  });
  video.sigFailedToShow.add(showing.get(), [=] {
    result.completeError(Error("failed to show"));
    showing->dispose();
  });
  video.show();
  reportVideo(AdEventName::START_PLAY);
  return result.future();
}

bool openSystemScreen(const QString& action, bool isCheckMode) {
  return isCheckMode ? AdmobSetVolume::isAvailableActivity(action)
                     : AdmobSetVolume::startActivity(action);
}

}  // namespace

// A video that is set marks the network as set up. The listener for the mute setting goes in
// before `setUp`, so that it can't miss the signal.
void AdmobHelper::initialize() {
  if (admob().video) return;
  AdService::sigInitialized.addOnce(app(),
                                    [] { setVideoMute(!ClientConfig::instance().enableBgm); });
  AdService::setUp(TamveloSetting::current().admobAccountId);
  admob().video = make<FullScreenAd>(FullScreenAd::Kind::RewardedVideo);
  admob().videoLoad = make<AdLoad>(admob().video, AdType::REWARDED_VIDEO);
}

// Clearing `video` is what lets `initialize` run again. The loader is taken out of the state
// before it is disposed of, so nothing can reach it there meanwhile. The ad for the start and its
// futures stay as they are.
void AdmobHelper::reset() {
  AdService::dispose();
  admob().video = nullptr;
  if (auto load = std::exchange(admob().videoLoad, nullptr)) load->dispose();
}

Future<> AdmobHelper::preload(const QString& unitId, double timeout) {
  initialize();
  return admob().videoLoad->start(unitId, timeout);
}

// Calls itself again after the load, and so shows the video only if it is ready by then. A failed
// load ends the chain and reaches the caller as the error.
Future<PlayResult> AdmobHelper::play(const QString& unitId, double preloadTimeout) {
  initialize();
  if (admob().video->isLoaded()) return showVideo(*admob().video);
  return preload(unitId, preloadTimeout).chain(app(), [=] { return play(unitId, preloadTimeout); });
}

bool AdmobHelper::isNoFill(const Error& error) {
  return AdService::isNoFill(error);
}

// The first call loads and the others share its future, even after it has failed. Only the
// "unsupported" error is made anew for each call.
Future<> AdmobHelper::loadAppOpenAd() {
  initialize();
  if (!AdService::supportsAppOpenAds()) return Futures::error(Error("unsupported"));
  if (admob().appOpenLoad) return admob().appOpenLoad;
  Completer<> loaded;
  auto ad = admob().appOpen = make<FullScreenAd>(FullScreenAd::Kind::AppOpen);
  ad->unitId = TamveloSetting::current().admobAppOpenAdId;
  ad->sigLoaded.addOnce(app(), [loaded] { loaded.complete(); });
  ad->sigLoadError.addOnce(app(), [loaded](const Error& error) { loaded.completeError(error); });
  ad->load();
  return admob().appOpenLoad = loaded.future();
}

// Gives false at once, with no signal, when the ads are bought away or no ad is loaded. Otherwise
// the ad is "preparing" from the request until it appears and "showing" until it has gone; `end`
// clears both flags before it completes the future and sends the signal, so listeners find them
// false.
Future<bool> AdmobHelper::showAppOpenAd() {
  const Ref<FullScreenAd>& ad = admob().appOpen;
  if (UserData::viewer()->isEnableHideAd() || !ad || !ad->isLoaded())
    return Futures::success(false);
  if (admob().appOpenShow) return admob().appOpenShow;
  Completer<bool> gone;
  auto end = [gone](bool wasShown) {
    admob().isPreparingAppOpen = admob().isShowingAppOpen = false;
    gone.complete(wasShown);
    sigDissmissAppOpenAd.dispatch(wasShown);
  };
  ad->sigShown.addOnce(app(), [] {
    admob().isPreparingAppOpen = false;
    admob().isShowingAppOpen = true;
    sigShowAppOpenAd.dispatch();
  });
  ad->sigFailedToShow.addOnce(app(), [end] { end(false); });
  ad->sigDismissed.addOnce(app(), [end] { end(true); });
  // Set before `show`, as a listener that runs within that call would otherwise have its change
  // overwritten.
  admob().isPreparingAppOpen = true;
  ad->show();
  return admob().appOpenShow = gone.future();
}

bool AdmobHelper::isPrepareShowingAppOpenAd() {
  return admob().isPreparingAppOpen;
}

bool AdmobHelper::isShowingAppOpenAd() {
  return admob().isShowingAppOpen;
}

// When the application's options hold "setAppMuted" as "true", the network mutes itself and the
// volume is left alone. Without a session, an application or that option, the volume becomes 0 or
// 1 instead.
void AdmobHelper::setVideoMute(bool mute) {
  if (Ref<Quorbi> quorbi = Quorbi::current(); quorbi && quorbi->application()) {
    const auto& optional = quorbi->application()->optional;
    if (auto found = optional.find("setAppMuted");
        found != optional.end() && found->second == "true") {
      AdService::isMuted = mute;
      return;
    }
  }
  setVolume(mute ? 0 : 1);
}

void AdmobHelper::setVolume(double volume) {
  AdmobSetVolume::setVolume(volume);
}

bool AdmobHelper::openIgnoreBatteryOptimizationSettings(bool isCheckMode) {
  return openSystemScreen("android.settings.IGNORE_BATTERY_OPTIMIZATION_SETTINGS", isCheckMode);
}

bool AdmobHelper::openIgnoreBackgroundDataRestrictionsSettings(bool isCheckMode) {
  return openSystemScreen("android.settings.IGNORE_BACKGROUND_DATA_RESTRICTIONS_SETTINGS",
                          isCheckMode);
}
