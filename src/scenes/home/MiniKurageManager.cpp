/*
 * Scatters a jellyfish over the layer for each reward video still open to the player, fades the
 * layer in and out, and turns a tap into an offer. They are made once, at the first show(), and
 * later only put on the layer or taken off it; until then `kurages_` is unset and the other
 * methods pass over it. A change of the player's record thins them out through followRecord(),
 * which spares the one in `touched_`.
 */
#include "scenes/home/MiniKurageManager.h"

#include "async/Tween.h"
#include "helper/ad/AdBannerManager.h"
#include "helper/ad/AdVideoKmoneyTask.h"
#include "helper/ad/AdVideoUtil.h"
#include "helper/ad/RewardAdManager.h"
#include "model/ClientConfig.h"
#include "scenes/home/AdVideoMode.h"
#include "scenes/room/modes/ModeHolder.h"
#include "scenes/room/modes/RoomModeQueue.h"
#include "scenes/work/WorkingScene.h"
#include "service/RewardService.h"
#include "task/ScreenShotTask.h"
#include "ui/ad/MiniKurage.h"
#include "zel/core/Director.h"
#include "zel/ui/touch/TouchGuard.h"
#include "zel/util/RandomUtil.h"

namespace {

constexpr double KurageFadeSeconds = 0.3;

/// Anywhere but in the top left corner, where the buttons are.
QPoint decidePoint() {
  int x = RandomUtil::generateInt(0, LayoutConst::MAIN_SCREEN_WIDTH - MiniKurage::WIDTH);
  double lowest = LayoutConst::SCREEN_HEIGHT - MiniKurage::HEIGHT -
                  AdBannerManager::instance().bottomBannerOverlapHeight();
  // An x of 212 or less keeps y at 112 or below it on the screen; from 213 on, y may start at 0.
  return {x, RandomUtil::generateInt(x <= 212 ? 112 : 0, static_cast<int>(lowest))};
}

/// Towards the middle.
QPoint decideSpeed(QPoint from) {
  int dx = RandomUtil::generateInt(4, 8), dy = RandomUtil::generateInt(3, 5);
  // A start exactly at the middle less the jellyfish's size already counts as the far side and
  // gets the negative speed.
  return {from.x() < LayoutConst::MAIN_SCREEN_WIDTH / 2 - MiniKurage::WIDTH ? dx : -dx,
          from.y() < LayoutConst::SCREEN_HEIGHT / 2 - MiniKurage::HEIGHT ? dy : -dy};
}

}  // namespace

MiniKurageManager::MiniKurageManager(bool isRoom, int campaignMultiplyValue)
    : isRoom_(isRoom), campaignMultiplyValue_(campaignMultiplyValue) {}
MiniKurageManager::~MiniKurageManager() = default;

void MiniKurageManager::setUp() {
  Container::setUp();
  // Or they would fly before what the player takes a picture of.
  ScreenShotTask::sigBeforeCapture.add(this, [this] {
    // Noted first, so that a layer which was hidden before the picture stays hidden after it.
    wasVisible_ = visible();
    setVisible(false);
  });
  ScreenShotTask::sigAfterCapture.add(this, [this] { setVisible(wasVisible_); });
  UserData::viewer()->sigChangeValues.add(this, &MiniKurageManager::followRecord);
}

void MiniKurageManager::createKurages() {
  // Set even when no video is open, so that the next show() doesn't make them a second time.
  kurages_.emplace();
  for (int i = 0; i < UserData::viewer()->availableRewardVideo; ++i) {
    QPoint place = decidePoint(), speed = decideSpeed(place);
    auto kurage = keep(make<MiniKurage>(speed.x(), speed.y()));
    kurage->setPosition(place.x(), place.y());
    kurage->sigTouch.add(this, [this, kurage = kurage.get()] { onTouchKurage(kurage); });
    kurage->addCampaignMultiply(campaignMultiplyValue_);
    kurages_->push_back(kurage);
  }
}

void MiniKurageManager::followRecord() {
  if (!kurages_) return;
  int left = UserData::viewer()->availableRewardVideo;
  for (const Ref<MiniKurage>& kurage : *kurages_) {
    // The tests before `--left` keep those that have left and the touched one out of the count.
    // With 1 video open and three waiting, `left` runs 0, -1, -2: the first stays and two fly
    // away.
    if (!kurage->hasLeft() && kurage != touched_ && --left < 0) kurage->flyAwayWhenSuccess();
  }
}

void MiniKurageManager::show(bool soon) {
  if (!AdVideoUtil::enableMiniKurage()) return;
  if (!kurages_) createKurages();
  if (std::exchange(isShowed_, true)) return;
  setVisible(true);
  for (const Ref<MiniKurage>& kurage : *kurages_) {
    if (!kurage->hasLeft()) addChild(kurage);
  }
  // A fade-out still under way would end in forcedHide() and take off the children just added.
  stopFade();
  setAlpha(soon ? 1 : 0);
  if (!soon) fade_ = Tween::to(this, KurageFadeSeconds, {.alpha = 1});
}

void MiniKurageManager::hide() {
  if (!std::exchange(isShowed_, false)) return;
  stopFade();
  fade_ = Tween::to(this, KurageFadeSeconds, {.alpha = 0});
  fade_->done().then(this, &MiniKurageManager::forcedHide);
}

void MiniKurageManager::forcedHide() {
  removeAllChildren();
  setVisible(false);
}

void MiniKurageManager::stopFade() {
  if (auto fade = std::exchange(fade_, nullptr)) fade->stop();
}

void MiniKurageManager::pause() {
  if (!kurages_) return;
  for (const Ref<MiniKurage>& kurage : *kurages_) kurage->sleep();
}

void MiniKurageManager::resume() {
  if (!kurages_) return;
  for (const Ref<MiniKurage>& kurage : *kurages_) kurage->wakeup();
}

void MiniKurageManager::resumeAfterOffer() {
  resume();
  // Cleared before followRecord(), so that a jellyfish whose offer was declined counts among the
  // waiting ones again.
  touched_ = nullptr;
  followRecord();
  if (ClientConfig::instance().hideMiniKurage) forcedHide();
}

void MiniKurageManager::onTouchKurage(MiniKurage* kurage) {
  // hide() clears the flag before its fade begins, so a tap during the fade does nothing.
  if (!isShowed_) return;
  // Set before the reward is asked for, as a change of the record on the way runs followRecord().
  touched_ = kurage;
  if (UserData::viewer()->isEnableHideAd()) {
    AdVideoUtil::getReward(kurage, $reward().getVideoReward(RewardAdManager::lastRewardSource));
  } else if (isRoom_) {
    auto mode = ModeHolder::get<AdVideoMode>();
    mode->currentKurage = kurage;
    RoomModeQueue::push(mode);
  } else {
    offerAtWork(kurage);
  }
}

// Jellyfish, menu and stage taps are shut off before the task starts, and its end opens all three
// again. Outside a WorkingScene nothing is touched.
void MiniKurageManager::offerAtWork(MiniKurage* kurage) {
  auto work = Director::runningScene().as<WorkingScene>();
  if (!work) return;
  pause();
  work->hideMenuForOffer();
  TouchGuard::of(this).enableStageTouchSignal(false);
  make<AdVideoKmoneyTask>(work.get(), kurage)->start().then(this, [this, work = work.get()] {
    resumeAfterOffer();
    work->showMenuAfterOffer();
    TouchGuard::of(this).release();
  });
}
