/*
 * Turns the waiting certificates into steps for the executor, then lets the king points be
 * counted, and at the end saves and brings the banner back. The steps share one touch lock, taken
 * in `run` and lifted in `countKingPoints`, and one hiding of the banner, which lasts until
 * `finish`.
 */
#include "task/ShowCertsTask.h"

#include "helper/ad/AdBannerManager.h"
#include "helper/reward/AchiveCertSignal.h"
#include "helper/reward/CertUtil.h"
#include "helper/system/ReviewHelper.h"
#include "model/player/ClientStatus.h"
#include "scenes/kingbonus/GetKingPointWindow.h"
#include "task/FutureTaskExecutor.h"
#include "task/ShowCertTask.h"
#include "task/StampBeginnerBoardTask2.h"
#include "zel/core/Director.h"
#include "zel/ui/touch/TouchGuard.h"

void ShowCertsTask::run(const Value&) {
  certs_ = AchiveCertSignal::waiting();
  // A changed king point value is enough to go on, even without a certificate.
  if (certs_.empty() && !ClientStatus::instance().kingPointChangeValue.isChanged()) {
    return complete();
  }
  AdBannerManager::instance().hideTopBanner();
  std::vector<Ref<FutureTask>> steps;
  bool stampsBoard = false;
  for (const Ref<CertInfo>& cert : certs_) {
    // The exchange returns the former value: the first matching certificate gets false and puts
    // the board's step before its own, a second one gets true and adds none.
    if (cert->isAchieveCondition("ConditionBeginnerChallenge") &&
        !std::exchange(stampsBoard, true)) {
      steps.push_back(make<StampBeginnerBoardTask2>(/*noHideAd=*/true));
    }
    steps.push_back(make<ShowCertTask>(cert, Director::topLayerSprite(),
                                       ShowCertTask::Options{.isGet = true, .offsetX = offsetX_}));
  }
  TouchGuard::of(this).enableTouchArea(false);
  FutureTaskExecutor::executeTasks(steps).then(this, &ShowCertsTask::countKingPoints);
}

void ShowCertsTask::countKingPoints() {
  TouchGuard::of(this).enableTouchArea(true);
  ClientStatus& status = ClientStatus::instance();
  auto counted = GetKingPointWindow::showIfNeed(
      status.kingPointChangeValue, status.kingBonusBeforeGotCerts(), Director::topLayerSprite());
  status.resetKingBonus();  // what comes meanwhile is counted the next time
  counted.then(this, &ShowCertsTask::finish);
}

void ShowCertsTask::finish() {
  ClientStatus::instance().save();
  if (std::ranges::any_of(certs_,
                          [](const auto& cert) { return CertUtil::isCollectItemCert(*cert); })) {
    ReviewHelper::induceReview();
  }
  AdBannerManager::instance().showIfNeed();
  complete();
}
