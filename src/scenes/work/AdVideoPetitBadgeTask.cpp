/*
 * Shows a window that offers a video, and splits the reward into two moments: `claim` runs when it
 * is earned, and the task completes with true when the ad closes. A caller that sees true can
 * therefore rely on `claim` having run.
 */
#include "scenes/work/AdVideoPetitBadgeTask.h"

#include "async/Futures.h"
#include "helper/ad/PlayResult.h"
#include "ui/ad/VideoOfferViews.h"
#include "zel/core/Scene.h"

class CofirnAdVideoPetitBadge : public ViewOf<CofirnAdVideoPetitBadge> {
 public:
  static constexpr auto File = "work/badge_offer.svg";

  Part<TmButton> btnWatch{this, "win.btnWatch"}, btnCancel{this, "win.btnCancel"};
};

AdVideoPetitBadgeTask::AdVideoPetitBadgeTask(Scene* scene, std::function<void()> claim)
    : VideoOfferTask("PETIT_FRIEND_BADGE"), scene_(scene), claim_(std::move(claim)) {}

AdVideoPetitBadgeTask::~AdVideoPetitBadgeTask() = default;

void AdVideoPetitBadgeTask::run(const Value&) {
  auto view = make<CofirnAdVideoPetitBadge>();
  dressAsOffer(*view);
  view->childAt(0)->setAlpha(0.8);
  offer(*scene_, view);
}

void AdVideoPetitBadgeTask::onRewarded(const PlayResult& result) {
  claim_();
  result.onCloseAd.then(this, [this] { close(true); });
}
