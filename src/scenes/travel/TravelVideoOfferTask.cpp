/*
 * Offers a video in exchange for a favour: a free outing or another choice of souvenirs. The base
 * task runs the offer, and the two derived ones supply only the window and the claim.
 */
#include "scenes/travel/TravelVideoOfferTask.h"

#include "async/Futures.h"
#include "helper/ad/PlayResult.h"
#include "model/Master.h"
#include "model/itemInfo/ItemInfoFushigi.h"
#include "service/UserDataService.h"
#include "service/activity/TravelService.h"
#include "ui/ad/VideoOfferViews.h"
#include "zel/core/Scene.h"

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
  dressAsOffer(*window, /*darkness=*/0.8);
  offer(scene_, window);
}

void TravelVideoOfferTask::onRewarded(const PlayResult& result) {
  // The claim starts as soon as the reward is earned, while the ad may still be open, and is kept
  // in claim_. The offer closes only when the ad has.
  claim_ = claimReward();
  result.onCloseAd.then(this, [this] { close(true); });
}

Ref<Container> AdVideoFreeTravelTask::createWindow() const {
  return make<ExplainAdVideoFreeTravelWindowView>();
}

AnyFuture AdVideoFreeTravelTask::claimReward() {
  auto ticket = Master::getItemInfoById(ItemInfoFushigi::ID_FREE_TRAVEL).as<ItemInfoFushigi>();
  // The free outing goes the way of the ticket item, but with noConsume set, so the claim isn't
  // meant to use up a ticket of the player's.
  return $userData().useFushigi(ticket, /*noConsume=*/true);
}

Ref<Container> AdVideoGiftShuffleTask::createWindow() const {
  return make<ExplainAdVideoShuffleWindowView>();
}

AnyFuture AdVideoGiftShuffleTask::claimReward() {
  return $travel().replaceGiftCandidate();
}
