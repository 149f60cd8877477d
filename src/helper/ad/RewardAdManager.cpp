/*
 * Loads and plays video and interstitial ads, falling back from one unit to the next. Units that
 * have a weight are shuffled by it, and firstReady preloads them one after another until one has
 * an ad, which then plays for the asker. playVideoOrInterstitial measures the network first and
 * picks the kind of ad by the answer. The video order and a preloaded interstitial live in one
 * shared Mediation, where a preload and the later play meet.
 */
#include "helper/ad/RewardAdManager.h"

#include "helper/ad/AdError.h"
#include "helper/ad/AdRestrictHelper.h"
#include "helper/ad/AdmobUnitIds.h"
#include "helper/ad/RewardAd.h"
#include "helper/system/NetworkUtil.h"
#include "model/DebugConfig.h"
#include "model/player/FlagId.h"
#include "model/player/UserData.h"
#include "platform/base/App.h"
#include "quorbi/Quorbi.h"
#include "service/analytics/TapjoyAnalyticsHelper.h"
#include "util/LocalLogUtil.h"
#include "zel/util/OsUtil.h"
#include "zel/util/random/WeightedRandomChoicer.h"

namespace {

using Candidates = RewardAdManager::Candidates;
using UnitChoicer = WeightedRandomChoicer<Ref<RewardAd>>;

// An answer of 1499 ms still counts as quick, one of 1500 ms as slow.
constexpr int ProbeSeconds = 5, SlowNetworkMs = 1500;

struct Mediation {
  std::optional<UnitChoicer> videoChoicer;
  std::optional<Candidates> videoOrder;
  /// Runs, or has found the unit that plays next.
  Future<Ref<RewardAd>> interstitial;
};

Mediation& mediation() {
  static auto* state = new PerProgram<Mediation>;
  return *state;
}

template <class Unit>
UnitChoicer weighUnits(const QString& idPrefix) {
  UnitChoicer choicer;
  for (const char* pattern : {AdmobUnitIds::PATTERN_ALL, AdmobUnitIds::PATTERN_BLOCKABLE,
                              AdmobUnitIds::PATTERN_ADMOB_ONLY}) {
    QString id = idPrefix + pattern;
    int weight = RewardAdManager::getWeight(id);
    // Units without a positive weight and disabled ones stay out of the draw altogether, so the
    // choicer can end up empty.
    if (weight > 0 && !AdRestrictHelper::isDisableAd(id)) choicer.add(make<Unit>(pattern), weight);
  }
  return choicer;
}

// Takes the first unit off its own copy of the list and, when that one fails to load, calls itself
// with the rest. noFill stays true once any unit had no fill, while last is the newest error: no
// fill followed by a timeout ends in an AdError with noFill set and the timeout as its cause.
Future<Ref<RewardAd>> firstReady(Candidates rest, bool noFill = false,
                                 std::optional<Error> last = {}) {
  if (rest.empty()) return Futures::error<Ref<RewardAd>>(AdError::of(noFill, std::move(last)));
  Ref<RewardAd> unit = rest.front();
  rest.erase(rest.begin());
  return unit->preload()
      .chain(app(), [unit] { return unit; })
      .recover(app(), [rest, noFill](const Error& error) {
        return firstReady(rest, noFill || AdError::isNoFill(error), error);
      });
}

Future<Ref<RewardAd>> firstReadyInterstitial() {
  return firstReady(weighUnits<AdmobInterstitialAd>("inst_").shuffle());
}

Future<PlayResult> playWhenReady(const Future<Ref<RewardAd>>& ready, Object* asker) {
  return ready.chain(asker, [asker](const Ref<RewardAd>& unit) { return unit->play(asker); });
}

Future<PlayResult> playOnQuickNetwork(Object* asker) {
  return RewardAdManager::playVideos(asker)
      .then(app(), [] { firstReady(RewardAdManager::getVideoCandidate(true)); })
      .recover(asker, [asker](const Error& ofVideos) {
        return RewardAdManager::playInterstitial(asker).recover(
            asker, [noFill = AdError::isNoFill(ofVideos)](const Error& error) {
              return Result<PlayResult>(AdError::of(noFill || AdError::isNoFill(error), error));
            });
      });
}

}  // namespace

int RewardAdManager::getWeight(const QString& adType) {
  Ref<Quorbi> quorbi = Quorbi::current();
  if (!quorbi || !quorbi->application()) return 0;
  const AdRatio& table = quorbi->application()->ad;
  const auto& weights = OsUtil::isIpad() ? table.ipad : OsUtil::isIos() ? table.ios : table.android;
  auto found = weights.find(adType);
  return found == weights.end() ? 0 : found->second;
}

Candidates RewardAdManager::getVideoCandidate(bool forceReshuffle) {
  Mediation& state = mediation();
  // Weights are read on the first call alone, so Quorbi must have its application by then: until
  // it does, getWeight gives 0 for every id.
  if (!state.videoChoicer) state.videoChoicer = weighUnits<AdmobRewardVideoAd>("rv_");
  if (forceReshuffle || !state.videoOrder) {
    // The choicer keeps its units, because later reshuffles draw from the same ones.
    state.videoOrder = state.videoChoicer->shuffle(/*clearAfterShuffle=*/false);
  }
  return *state.videoOrder;
}

Future<PlayResult> RewardAdManager::playVideoOrInterstitial(Object* asker) {
  if (UserData::viewer()->isEnableHideAd()) return Futures::success(PlayResult::closed(true));
  lastRewardSource = QString();
  return NetworkUtil::checkNetworkSpeed(ProbeSeconds).chain(asker, [asker](int ms) {
    // A negative time means that the probe got no answer. The debug switch takes the quick path
    // even then.
    if ((ms >= 0 && ms < SlowNetworkMs) || DebugConfig::disableNetworkSpeedCheck) {
      return playOnQuickNetwork(asker);
    }
    TapjoyAnalyticsHelper::trackAdEvent(AdEventName::VERY_BAD_NETWORK, {}, AdType::REWARDED_VIDEO);
    return ms < 0 ? Futures::error<PlayResult>(AdError::of(false, Error("bad_network")))
                  : playInterstitial(asker);
  });
}

Future<PlayResult> RewardAdManager::playVideos(Object* asker) {
  return playWhenReady(firstReady(getVideoCandidate()), asker);
}

void RewardAdManager::preload() {
  const UserData& player = *UserData::viewer();
  if (player.isEnableHideAd() || player.flags.get(FlagId::DISABLE_AD_PRELOAD)) {
    return LocalLogUtil::log("プリロードをキャンセルしました(RewardAdManager)");
  }
  // playVideos goes through the same saved order, so it asks the unit loaded here first.
  firstReady(getVideoCandidate());
}

Future<Ref<RewardAd>> RewardAdManager::preloadInterstitial() {
  if (mediation().interstitial) return mediation().interstitial;
  auto ready = mediation().interstitial = firstReadyInterstitial();
  return ready.onError(app(), [core = ready.core().get()] {
    // playInterstitial may have taken this future out and a newer preload put another in its
    // place; only the failed one may be cleared.
    if (mediation().interstitial.core() == core) mediation().interstitial = {};
  });
}

Future<PlayResult> RewardAdManager::playInterstitial(Object* asker) {
  // Taking the future out of the slot keeps a unit from being played twice. If it is still
  // loading, the play simply waits for it.
  auto ready = std::exchange(mediation().interstitial, {});
  return playWhenReady(ready ? ready : firstReadyInterstitial(), asker);
}
