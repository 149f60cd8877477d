#include "scenes/work/AdVideoPetitBadgeTask.h"

#include "async/Futures.h"
#include "helper/ad/AdVideoUtil.h"
#include "service/analytics/Analytics.h"
#include "ui/ad/VideoOfferViews.h"
#include "zel/core/Scene.h"

class CofirnAdVideoPetitBadge : public ViewOf<CofirnAdVideoPetitBadge> {
 public:
  static constexpr auto File = "work/badge_offer.svg";

  Part<TmButton> btnWatch{this, "win.btnWatch"}, btnCancel{this, "win.btnCancel"};
};

AdVideoPetitBadgeTask::AdVideoPetitBadgeTask(Scene* scene, std::function<void()> claim)
    : scene_(scene), claim_(std::move(claim)) {}

AdVideoPetitBadgeTask::~AdVideoPetitBadgeTask() = default;

void AdVideoPetitBadgeTask::run(const Value&) {
  auto view = make<CofirnAdVideoPetitBadge>();
  view_ = view;
  view->btnWatch->sigTouch.add(this, &AdVideoPetitBadgeTask::watch);
  view->btnCancel->sigTouch.add(this, [this] { close(false); });
  dressAsOffer(*view);
  view->childAt(0)->setAlpha(0.8);
  endWith(*scene_->addChild(view));
}

void AdVideoPetitBadgeTask::watch() {
  setBusy(true);
  AdVideoUtil::playIncentiveAd().then(this, [this](const PlayResult& result) {
    if (result.rewarded) {
      Analytics::logAdReward("PETIT_FRIEND_BADGE");
      claim_();
    }
    result.onCloseAd.then(this, [this](bool rewarded) { rewarded ? close(true) : setBusy(false); });
  });
}

void AdVideoPetitBadgeTask::setBusy(bool busy) {
  view_.lock()->btnWatch->setEnabled(!busy);
  view_.lock()->btnCancel->setEnabled(!busy);
}

void AdVideoPetitBadgeTask::close(bool rewarded) {
  auto view = view_.lock();
  view->removeFromParent();
  complete(rewarded);
  view->dispose();
}

Future<> AdVideoPetitBadgeTask::onErrorByExecutor(const Error&) {
  return Futures::success();
}
