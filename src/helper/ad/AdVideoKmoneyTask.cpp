/*
 * Offers K-money for a video in a window and sees the claim through. `run` fills in the window and
 * shows it; a reward is claimed as soon as it is earned, but `collect` waits until the ad has
 * closed, then hides the window and shows the gain. Both a collected reward and a refusal end in
 * `close`.
 */
#include "helper/ad/AdVideoKmoneyTask.h"

#include "helper/ad/AdVideoUtil.h"
#include "helper/ad/PlayResult.h"
#include "helper/ad/RewardAdManager.h"
#include "model/ClientConfig.h"
#include "model/Master.h"
#include "service/RewardService.h"
#include "ui/GlobalTab.h"
#include "ui/ad/MiniKurage.h"
#include "ui/ad/VideoOfferViews.h"
#include "ui/toast/Toast.h"
#include "zel/core/Scene.h"
#include "zel/ui/touch/TouchGuard.h"

namespace {

// Takes effect with the tick itself and is saved at once, whether or not the player goes on to
// watch the video.
void hideMiniKurage(bool hide) {
  ClientConfig::instance().hideMiniKurage = hide;
  ClientConfig::instance().save();
  if (!hide) return Toast::show("小クラゲぽむるの表示を再開しました。", 1);
  Toast::show("小クラゲぽむるを非表示にしました。", 2);
  Toast::show("表示再開したい場合は設定で変更できます。", 2);
}

}  // namespace

AdVideoKmoneyTask::AdVideoKmoneyTask(Scene* scene, MiniKurage* kurage)
    : VideoOfferTask("KURAGE_KMONEY"), scene_(scene), kurage_(kurage) {}

void AdVideoKmoneyTask::run(const Value&) {
  auto view = make<CofirnAdVideoView>();
  addOptOutCheckbox(*view->tfConfiigLabel, ClientConfig::instance().hideMiniKurage)
      ->sigChange.add(this, &hideMiniKurage);
  int amount = Master::getCurrentVideoRewardKmoneyAmount();
  view->ctfAppeal->setText(QStringLiteral("ただいま増量中！今なら %1K もらえる！").arg(amount));
  // An amount of 1 is no increase, so the line stays hidden; an amount of 3 reads "3K".
  view->ctfAppeal->setVisible(amount >= 2);
  dressAsOffer(*view);
  offer(*scene_.lock(), view);
  // The bar stands above the dark pane, and so do its touch areas.
  if (GlobalTab::alreadyInitialized() && GlobalTab::instance().enable()) {
    GlobalTab::instance().refreshTouchArea();
  }
}

void AdVideoKmoneyTask::onRewarded(const PlayResult& result) {
  auto claim = $reward().getVideoReward(RewardAdManager::lastRewardSource);
  result.onCloseAd.then(this, [this, claim] { collect(claim); });
}

void AdVideoKmoneyTask::collect(const Future<Ref<ChangeValues>>& claim) {
  // Locks the tab only for the 0.1 seconds before the claim is waited for. `getReward` never
  // fails, so the window closes after a failed claim too.
  TouchGuard::of(this).disableGlobalTab(true);
  view().setVisible(false);
  Futures::delayed(0.1).then(this, [this, claim] {
    TouchGuard::of(this).release();
    AdVideoUtil::getReward(kurage_, claim).then(this, [this] { close(); });
  });
}

void AdVideoKmoneyTask::onDeclined() {
  if (kurage_) kurage_->flyAwayWhenFail();
  close();
}
