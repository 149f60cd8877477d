#include "helper/ad/AdVideoAddSalaryTask.h"

#include "helper/ad/AdVideoUtil.h"
#include "helper/ad/PlayResult.h"
#include "helper/ad/RewardAdManager.h"
#include "service/activity/WorkService.h"
#include "ui/ad/VideoOfferViews.h"
#include "zel/core/Scene.h"
#include "zel/ui/touch/TouchGuard.h"

AdVideoAddSalaryTask::AdVideoAddSalaryTask(Scene* scene, int addTolmi)
    : VideoOfferTask("WORK_TOLMI"), scene_(scene), addTolmi_(addTolmi) {
  locksBarWhileBusy_ = true;
}

void AdVideoAddSalaryTask::run(const Value&) {
  auto view = make<CofirnAdVideoWorkSalaryView>();
  view->ctfTolmi->setText("+" + QString::number(addTolmi_));
  dressAsOffer(*view);
  // The script that opens it has buttons switched off, and does so again when its room comes back.
  TouchManager::setEnableTouchArea(false);
  view->addChild(make<ActorSprite>())->setUpdateFunc([] {
    TouchManager::setEnableTouchArea(true);
  });
  offer(*scene_.lock(), view);
}

void AdVideoAddSalaryTask::onRewarded(const PlayResult& result) {
  auto claim = $work()
                   .getRewardTolmi(RewardAdManager::lastRewardSource)
                   .convert(this, [](const auto& answer) { return std::get<1>(answer); });
  result.onCloseAd.chain(this, [] { return Futures::delayed(0.1); }).then(this, [this, claim] {
    collect(claim);
  });
}

void AdVideoAddSalaryTask::collect(const Future<Ref<ChangeValues>>& claim) {
  // The window with the pay takes the place of the offer, and leaves on a tap on the stage.
  claim.then(this, [this] {
    view().removeAllChildren();
    TouchGuard::of(this).enableTouchArea(false).enableStageTouchSignal(true);
  });
  AdVideoUtil::getRewardTolmiAfterWork(scene_.lock(), claim)
      .then(this, [this] { close(); }, &AdVideoAddSalaryTask::offerAgain);
}

void AdVideoAddSalaryTask::offerAgain() {
  Futures::delayed(0.1).then(this, [this] { setBusy(false); });
}
