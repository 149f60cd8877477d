#include "scenes/travel/TravelVideoOfferTask.h"

#include "async/Futures.h"
#include "helper/ad/AdVideoUtil.h"
#include "helper/ad/PlayResult.h"
#include "model/Master.h"
#include "model/itemInfo/ItemInfoFushigi.h"
#include "service/UserDataService.h"
#include "service/activity/TravelService.h"
#include "service/analytics/Analytics.h"
#include "ui/ad/VideoOfferViews.h"
#include "zel/core/Scene.h"
#include "zel/ui/touch/TouchGuard.h"

namespace {

class ExplainAdVideoFreeTravelWindowView : public ViewOf<ExplainAdVideoFreeTravelWindowView> {
 public:
  static constexpr auto File = "travel/free_offer.svg";
  Part<TmButton> btnWatch{this, "btnWatch"}, btnCancel{this, "btnCancel"};
};

class ExplainAdVideoShuffleWindowView : public ViewOf<ExplainAdVideoShuffleWindowView> {
 public:
  static constexpr auto File = "travel/shuffle_offer.svg";
  Part<TmButton> btnWatch{this, "btnWatch"}, btnCancel{this, "btnCancel"};
};

}  // namespace

void TravelVideoOfferTask::run(const Value&) {
  Ref<Container> window = createWindow();
  window_ = window.get();
  window->find<TmButton>("btnWatch")->sigTouch.add(this, &TravelVideoOfferTask::watch);
  window->find<TmButton>("btnCancel")->sigTouch.add(this, [this] { close(false); });
  dressAsOffer(*window, /*darkness=*/0.8);
  endWith(*scene_.addChild(window));
}

void TravelVideoOfferTask::watch() {
  setBusy(true);
  auto onResult = [this](const PlayResult& result) {
    if (result.rewarded) {
      Analytics::logAdReward(rewardName_);
      claim_ = claimReward();
    }
    result.onCloseAd.then(this, [this] { claim_ ? close(true) : setBusy(false); });
  };
  AdVideoUtil::playIncentiveAd().then(this, onResult);
}

void TravelVideoOfferTask::setBusy(bool busy) {
  for (const char* name : {"btnWatch", "btnCancel"}) {
    window_->find<TmButton>(name)->setEnabled(!busy);
  }
  busy ? void(TouchGuard::of(this).disableGlobalTab(true)) : TouchGuard::of(this).release();
}

void TravelVideoOfferTask::close(bool isRewarded) {
  Ref<Container> window(window_);
  window->removeFromParent();
  complete(isRewarded);
  window->dispose();
}

Future<> TravelVideoOfferTask::onErrorByExecutor(const Error&) {
  return Futures::success();
}

Ref<Container> AdVideoFreeTravelTask::createWindow() const {
  return make<ExplainAdVideoFreeTravelWindowView>();
}

AnyFuture AdVideoFreeTravelTask::claimReward() {
  auto ticket = Master::getItemInfoById(ItemInfoFushigi::ID_FREE_TRAVEL).as<ItemInfoFushigi>();
  return $userData().useFushigi(ticket, /*noConsume=*/true);
}

Ref<Container> AdVideoGiftShuffleTask::createWindow() const {
  return make<ExplainAdVideoShuffleWindowView>();
}

AnyFuture AdVideoGiftShuffleTask::claimReward() {
  return $travel().replaceGiftCandidate();
}
