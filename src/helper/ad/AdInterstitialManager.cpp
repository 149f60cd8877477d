/*
 * Decides whether an interstitial is due and runs one showing: overlay, load, ad, then a preload
 * for the next. Failures on the way lead to the same end as success, so the caller's future still
 * completes.
 */
#include "helper/ad/AdInterstitialManager.h"

#include "helper/ad/AdConfig.h"
#include "helper/ad/RestartHold.h"
#include "helper/ad/RewardAd.h"
#include "helper/ad/RewardAdManager.h"
#include "model/PerRun.h"
#include "model/player/FlagId.h"
#include "model/player/UserData.h"
#include "platform/base/App.h"
#include "platform/time/Clock.h"
#include "ui/ad/LoadingAdMiniKurage.h"
#include "util/LocalLogUtil.h"

namespace {

/// One showing, from the overlay to the end of the ad.
class InterstitialBreak : public Object {
 public:
  Future<> start() {
    LoadingAdMiniKurage::show();
    // The player has his game back when the overlay goes, and nothing may come up after that.
    limit_ = Clock::after(this, LoadingAdMiniKurage::UsualTimeout, &InterstitialBreak::end);
    // This wait runs beside the load: an ad loaded after 0.4 seconds plays at 1, one loaded after
    // 3 plays at 3. A failed load ends the break without waiting.
    Future<> leastWait = Futures::delayed(1);
    AdInterstitialManager::preload(true).then(
        this, [this, leastWait] { leastWait.then(this, &InterstitialBreak::play); },
        &InterstitialBreak::end);
    return done_.future();
  }

 private:
  void play() {
    // The limit covers only the loading; an ad that plays may last longer.
    Clock::stop(limit_);
    RestartHold::begin();
    RewardAdManager::playInterstitial(this)
        .chain(this, [](const PlayResult& result) { return result.onCloseAd; })
        .then(
            this,
            [this] {
              // Only an ad that has closed starts the gap anew. After a failure the old date
              // stays.
              AdInterstitialManager::lastShowDate = Clock::date();
              endPlayed();
            },
            &InterstitialBreak::endPlayed);
  }
  void endPlayed() {
    RestartHold::end();
    end();
    AdInterstitialManager::preload();
  }
  void end() {
    // Disposing first keeps a load that finishes after the limit from still starting an ad.
    dispose();
    LoadingAdMiniKurage::hide();
    done_.complete();
  }

  Completer<> done_;
  Clock::Timer limit_ = 0;
};

}  // namespace

Future<> AdInterstitialManager::preload(bool forceLoad) {
  const UserData& player = *UserData::viewer();
  if (player.isEnableHideAd() || (!forceLoad && player.flags.get(FlagId::DISABLE_AD_PRELOAD))) {
    LocalLogUtil::log("プリロードをキャンセルしました(AdInterstitialManager)");
    return Futures::error(Error("ロード不要"));
  }
  return RewardAdManager::preloadInterstitial().withoutValue();
}

Future<> AdInterstitialManager::show(bool forced) {
  const UserData& player = *UserData::viewer();
  // With an interval of 300, an ad closed at 12:00:00 makes the next one due from 12:05:00 on.
  bool isDue = forced || lastShowDate.addSecs(player.interstitialInterval) <= Clock::date();
  if (!AdConfig::enabledInterstitialAd() || player.isEnableHideAd() || !isDue) {
    return Futures::success();
  }
  return run()->keep(make<InterstitialBreak>())->start();
}

void AdInterstitialManager::giveGrace(int seconds) {
  // With an interval of 300 and 60 seconds of grace, the date becomes 240 seconds ago, so 60
  // remain.
  lastShowDate = std::max(
      lastShowDate, Clock::date().addSecs(seconds - UserData::viewer()->interstitialInterval));
}
