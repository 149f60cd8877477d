/*
 * Runs the dialogue around a rewarded video: offer wires the two buttons, watch plays the ad, and
 * the result goes to onRewarded or onMissed. The view must have been offered before setBusy or
 * close is called, since both use it.
 */
#include "helper/ad/VideoOfferTask.h"

#include "helper/ad/AdVideoUtil.h"
#include "service/analytics/Analytics.h"
#include "zel/core/Scene.h"
#include "zel/ui/component/TmButton.h"
#include "zel/ui/touch/TouchGuard.h"

void VideoOfferTask::offer(Scene& scene, const Ref<Container>& view) {
  view_ = view.get();
  view->find<TmButton>("btnWatch")->sigTouch.add(this, &VideoOfferTask::watch);
  view->find<TmButton>("btnCancel")->sigTouch.add(this, [this] { onDeclined(); });
  scene.addChild(view);
}

void VideoOfferTask::watch() {
  setBusy(true);
  AdVideoUtil::playIncentiveAd().then(this, [this](const PlayResult& result) {
    if (!result.rewarded) {
      // The buttons stay off until the unrewarded video has closed, as onMissed may turn them on
      // again.
      result.onCloseAd.then(this, [this] { onMissed(); });
      return;
    }
    Analytics::logAdReward(rewardName_);
    onRewarded(result);
  });
}

void VideoOfferTask::setBusy(bool busy) {
  for (const char* name : {"btnWatch", "btnCancel"}) view_->find<TmButton>(name)->setEnabled(!busy);
  if (!locksBarWhileBusy_) return;
  busy ? void(TouchGuard::of(this).disableGlobalTab(true)) : TouchGuard::of(this).release();
}

void VideoOfferTask::close(const Value& result) {
  // This reference keeps the view alive between its removal from the parent and its disposal.
  Ref<Container> view(view_);
  view->removeFromParent();
  complete(result);
  view->dispose();
}
