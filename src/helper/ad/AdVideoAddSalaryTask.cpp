#include "helper/ad/AdVideoAddSalaryTask.h"

#include "helper/ad/AdVideoUtil.h"
#include "helper/ad/RewardAdManager.h"
#include "service/activity/WorkService.h"
#include "service/analytics/Analytics.h"
#include "ui/ad/VideoOfferViews.h"
#include "zel/core/Scene.h"
#include "zel/ui/touch/TouchGuard.h"

AdVideoAddSalaryTask::AdVideoAddSalaryTask(Scene* scene, int addTolmi)
    : scene_(scene), addTolmi_(addTolmi) {}

void AdVideoAddSalaryTask::run(const Value&) {
  auto view = make<CofirnAdVideoWorkSalaryView>();
  view_ = view;
  view->ctfTolmi->setText("+" + QString::number(addTolmi_));
  view->btnWatch->sigTouch.add(this, &AdVideoAddSalaryTask::watch);
  view->btnCancel->sigTouch.add(this, &AdVideoAddSalaryTask::close);
  dressAsOffer(*view);
  // The script that opens it has buttons switched off, and does so again when its room comes back.
  TouchManager::setEnableTouchArea(false);
  view->addChild(make<ActorSprite>())->setUpdateFunc([] {
    TouchManager::setEnableTouchArea(true);
  });
  endWith(*scene_.lock()->addChild(view));
}

void AdVideoAddSalaryTask::watch() {
  setBusy(true);
  AdVideoUtil::playIncentiveAd().then(this, [this](const PlayResult& result) {
    if (!result.rewarded) {
      result.onCloseAd.then(this, &AdVideoAddSalaryTask::offerAgain);
      return;
    }
    Analytics::logAdReward("WORK_TOLMI");
    auto claim = $work()
                     .getRewardTolmi(RewardAdManager::lastRewardSource)
                     .convert(this, [](const auto& answer) { return std::get<1>(answer); });
    result.onCloseAd.chain(this, [] { return Futures::delayed(0.1); }).then(this, [this, claim] {
      collect(claim);
    });
  });
}

void AdVideoAddSalaryTask::collect(const Future<Ref<ChangeValues>>& claim) {
  // The window with the pay takes the place of the offer, and leaves on a tap on the stage.
  claim.then(this, [this] {
    view_.lock()->removeAllChildren();
    TouchGuard::of(this).enableTouchArea(false).enableStageTouchSignal(true);
  });
  AdVideoUtil::getRewardTolmiAfterWork(scene_.lock(), claim)
      .then(this, &AdVideoAddSalaryTask::close, &AdVideoAddSalaryTask::offerAgain);
}

void AdVideoAddSalaryTask::offerAgain() {
  Futures::delayed(0.1).then(this, [this] { setBusy(false); });
}

void AdVideoAddSalaryTask::setBusy(bool busy) {
  view_.lock()->btnWatch->setEnabled(!busy);
  view_.lock()->btnCancel->setEnabled(!busy);
  busy ? void(TouchGuard::of(this).disableGlobalTab(true)) : TouchGuard::of(this).release();
}

void AdVideoAddSalaryTask::close() {
  auto view = view_.lock();
  view->removeFromParent();
  complete();
  view->dispose();
}
