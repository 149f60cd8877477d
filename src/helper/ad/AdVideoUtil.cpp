#include "helper/ad/AdVideoUtil.h"

#include "platform/ads/PracticeAds.h"

// To come.
Future<PlayResult> AdVideoUtil::playIncentiveAd(bool, bool allowNoFill) {
  using enum PracticeAds::Outcome;
  auto outcome = PracticeAds::outcome();
  bool rewarded = outcome == ByHand || outcome == Reward || (outcome == NoFill && allowNoFill);
  if (outcome == ClosedEarly) {
    sigCancelAdVideo.dispatch();
  } else if (!rewarded) {
    sigHideAdVideoErrorWindow.dispatch();
  }
  return Futures::success(PlayResult::closed(rewarded));
}
