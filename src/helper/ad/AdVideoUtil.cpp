/*
 * Plays a reward video on a scene of its own and reports it in two steps: the result as soon as it
 * is known, and `onCloseAd` once the caller's scene is back. A claim made in between is then
 * handed to `getReward` or `getRewardTolmiAfterWork`, which wait for it and show the gain. The
 * running scene decides how K-money is shown.
 */
#include "helper/ad/AdVideoUtil.h"

#include "helper/ad/AdError.h"
#include "helper/ad/AdInterstitialManager.h"
#include "helper/ad/RestartHold.h"
#include "model/ClientConfig.h"
#include "model/DebugConfig.h"
#include "model/player/ChangeValues.h"
#include "model/player/UserData.h"
#include "platform/base/App.h"
#include "quorbi/model/Errors.h"
#include "scenes/common/AdVideoScene.h"
#include "scenes/home/MyRoomScene.h"
#include "scenes/work/WorkingScene.h"
#include "ui/ad/MiniKurage.h"
#include "ui/ad/ShowAdVideoErrorTask.h"
#include "ui/gain/AddValue.h"
#include "ui/toast/Toast.h"
#include "ui/window/GetAddSalaryWindow.h"
#include "util/DisplayErrorUtil.h"
#include "util/waiting/HandleFutureUtil.h"
#include "zel/core/Director.h"

namespace {

// The grace counts from the closing of the ad; the level is the lowest at which the jellyfish
// comes.
constexpr int GraceSeconds = 45, MiniKurageLevel = 5;

/// One video, from the black screen to the caller's own. The black screen keeps it, so it ends
/// without a word when the game starts anew.
class VideoAttempt : public Object {
 public:
  VideoAttempt(bool allowFail, bool allowNoFill)
      : allowFail_(allowFail), allowNoFill_(allowNoFill) {}

  // The hold taken here is given back in `finish`, which a result and a failure both go through.
  // The listeners are in place before the scene is pushed, so an early outcome isn't missed.
  Future<PlayResult> start() {
    RestartHold::begin();
    auto scene = make<AdVideoScene>();
    scene->keep(Ref(this));
    scene->sigComplete.add(this, &VideoAttempt::onResult);
    scene->sigFail.add(this, &VideoAttempt::onFailure);
    Director::pushScene(scene);
    return result_.future();
  }

 private:
  // A video broken off is reported only after it has closed, as the toast would otherwise come up
  // while the ad is on the screen.
  void onResult(const PlayResult& result) {
    if (!result.rewarded) {
      result.onCloseAd.then(this, [] {
        Toast::show("動画視聴が中断されました", 2);
        AdVideoUtil::sigCancelAdVideo.dispatch();
      });
    }
    finish(result);
  }

  // With `allowNoFill`, a no-fill error counts as a reward and shows just a toast. With
  // `allowNoFill` off and `allowFail` on, the same error gives no reward and no message. With both
  // off, the error window follows, after the caller has already had his result.
  void onFailure(const Error& error) {
    bool isForgiven = allowNoFill_ && AdError::isNoFill(error);
    if (isForgiven) Toast::show("表示できる広告がありませんでした", 2);
    finish(PlayResult::closed(isForgiven));
    if (isForgiven || allowFail_) return;
    Ref<AdError> ofAd = AdError::in(error);
    make<ShowAdVideoErrorTask>(ofAd ? ofAd->causeText() : error.toString())
        ->start()
        .then(app(), [] { AdVideoUtil::sigHideAdVideoErrorWindow.dispatch(); });
  }

  // Passes the result on at once, but swaps its `onCloseAd` for a later one: the ad closes, the
  // black screen is popped, the transition ends, and only then does `back` complete. A caller can
  // therefore touch his own scene in `onCloseAd`.
  void finish(const PlayResult& result) {
    Completer<bool> back;
    result.onCloseAd.then(this, [back, rewarded = result.rewarded] {
      // The ad may have stayed open for long after its reward.
      AdInterstitialManager::giveGrace(GraceSeconds);
      RestartHold::end();
      // Must be added before `popScene`, or the end of that transition could be missed and `back`
      // would never complete.
      Director::sigCompleteSceneTransition.addOnce(app(), [=] { back.complete(rewarded); });
      Director::popScene();
    });
    result_.complete(PlayResult{result.rewarded, back.future()});
  }

  bool allowFail_, allowNoFill_;
  Completer<PlayResult> result_;
};

// The home shows the gain in its own way; at work it appears at the jellyfish, so without one
// nothing is shown. On other scenes the money is still credited, just without a number.
void showKmoneyGain(const Ref<MiniKurage>& kurage, int amount) {
  Ref<Scene> scene = Director::runningScene();
  if (auto home = scene.as<MyRoomScene>()) {
    home->showAddKMoneyValue(amount);
  } else if (kurage && scene.as<WorkingScene>()) {
    // Around its middle, or the bar would cover the number at the right edge.
    scene->addChild(make<AddKmoneyValue>(amount))
        ->setPosition(kurage->x() + MiniKurage::WIDTH / 2 - 64,
                      kurage->y() + MiniKurage::HEIGHT / 2 - 40);
  }
}

}  // namespace

Future<PlayResult> AdVideoUtil::playIncentiveAd(bool allowFail, bool allowNoFill) {
  // No scene is pushed on these two short ways, so `onCloseAd` has completed already. Who has
  // bought the ads away is rewarded; the dummy setting gives no reward.
  if (UserData::viewer()->isEnableHideAd()) return Futures::success(PlayResult::closed(true));
  if (DebugConfig::dummyAdMovie && !DebugConfig::skipAdMovie) {
    return Futures::success(PlayResult::closed(false));
  }
  return make<VideoAttempt>(allowFail, allowNoFill)->start();
}

// The jellyfish flies off on success and on failure alike, and `recover` turns the failure into a
// normal end.
Future<> AdVideoUtil::getReward(const Ref<MiniKurage>& kurage,
                                const Future<Ref<ChangeValues>>& call) {
  return HandleFutureUtil::syncNormal(call)
      .chain(app(),
             [kurage](const Ref<ChangeValues>& changes) {
               if (kurage) kurage->flyAwayWhenSuccess();
               showKmoneyGain(kurage, changes->kmoney.add);
             })
      .recover(app(), [kurage] {
        if (kurage) kurage->flyAwayWhenFail();
      });
}

Future<> AdVideoUtil::getRewardTolmiAfterWork(const Ref<Scene>& scene,
                                              const Future<Ref<ChangeValues>>& call) {
  Completer<> done;
  call.then(
      scene.get(),
      [done, scene = scene.get()](const Ref<ChangeValues>& changes) {
        done.wrap(GetAddSalaryWindow::show(scene, changes->tolmi.add));
      },
      [done](const Error& error) {
        // The server has already given this reward, so it counts as success: a toast takes the
        // place of the window, which would need the amount from `changes`.
        if (error.kind == Error::Kind::Server && error.code == Errors::ALREADY_REWARDED) {
          Toast::show("追加のバイト代を受け取りました", 3);
          return done.complete();
        }
        DisplayErrorUtil::show(error).then(app(), [=] { done.completeError(error); });
      });
  return done.future();
}

// Level 4 is too low, level 5 is enough.
bool AdVideoUtil::enableMiniKurage() {
  return UserData::viewer()->level >= MiniKurageLevel && !ClientConfig::instance().hideMiniKurage;
}
