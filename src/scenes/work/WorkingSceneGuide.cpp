// What the jellyfish and the hints tell a beginner in the `WorkingScene`.

#include "async/Futures.h"
#include "helper/ad/AdBannerManager.h"
#include "helper/player/TutorialStatus.h"
#include "helper/work/WorkHelper.h"
#include "platform/device/PushService.h"
#include "scenes/work/WorkingScene.h"
#include "scenes/work/WorkingSceneView.h"
#include "ui/guide/BeginnerNavi.h"
#include "ui/guide/KurageExplain.h"
#include "ui/guide/TutorialFingerRight.h"
#include "ui/popup/PopupManager.h"
#include "ui/toast/Toast.h"
#include "ui/window/NotificationConfigWin.h"
#include "util/TransitSceneUtil.h"
#include "zel/core/Director.h"
#include "zel/ui/touch/TouchGuard.h"
#include "zel/util/OsUtil.h"

namespace {

// Both the talk on notifications and the toast ask for a work count below this: with a count of 4
// they can still come, with 5 they can't.
constexpr int BeginnersJobs = 5;

void noteExplainedAtWork(int flag) {
  ClientStatus::instance().setFlag(flag, true);
  ClientStatus::instance().save();
}

}  // namespace

// Picks what the player is told now. A talk returns at once, so popups and hints have to wait for
// another call. Without a talk, waiting popups come first, and the hints follow when none is left.
void WorkingScene::greet() {
  const ClientStatus& status = ClientStatus::instance();
  if (!TutorialStatus::completeAll()) {
    // The first job may have ended while the jellyfish spoke. No later one can be cut short.
    bool isFirst = !UserData::viewer()->isCompleteFirstWork();
    if (isFirst && !status.getFlag(ClientFlagId::DONE_EXPLAIN_WORK)) return explainFirstWork();
  } else if (WorkHelper::getTotalWorkCount() < BeginnersJobs &&
             !status.getFlag(ClientFlagId::DONE_EXPLAIN_NOTIFICATION)) {
    return explainNotification();
  }
  if (PopupManager::isNeedShow()) {
    suspendUi();
    PopupManager::showNextPopup().then(this, [this] {
      // This pays back the `suspendUi` above before the next round is planned. The check after the
      // delay then finds a count of 0, unless something else has suspended the scene meanwhile.
      resumeUi();
      // A yes may open another screen, from which he comes back to the rest.
      Futures::delayed(0.1).then(this, [this] {
        if (isActive() && suspensions_ == 0) greet();
      });
    });
    return;
  }
  showBeginnerNavi();
  showFinger();
  showBeginnerWorkingNavi();
}

// The future ends with the talk, and both callers chain their next step to it. The top banner
// stays hidden afterwards, so they also have to call `showIfNeed`.
Future<> WorkingScene::letKurageSay(const QStringList& texts) {
  view_->shows.beginnerHint = false;  // it would stand under the balloon
  view_->refresh();
  delay(this, 0.1, [] { AdBannerManager::instance().hideTopBanner(); });
  return addChild(make<KurageExplain>())->start(texts);
}

/// The home completes a player's very first job before its time, and so keeps this promise.
void WorkingScene::explainFirstWork() {
  suspendUi();
  TouchGuard::of(this).enableTouchArea(false);
  auto bringHome = [this] {
    // The flag is saved before the scene is left, or `greet` could choose this talk again.
    noteExplainedAtWork(ClientFlagId::DONE_EXPLAIN_WORK);
    TouchGuard::of(this).release();
    AdBannerManager::instance().showIfNeed();
    TransitSceneUtil::transitMyRoomScene();
  };
  // Touches stay off for these 4 seconds, the talk and the 1.5 seconds after it, until `bringHome`
  // releases the guard.
  delay(this, 4, [this, bringHome] {
    const QString& name = UserData::viewer()->pomulName;
    letKurageSay(
        {name +
             "クンが\nバイトに行ったようだね。\n\nバイトに行くと帰ってくる\nまで、しばらく時間がかかるよ。",
         "『みならいコンビニ』の\nバイトの場合、3分後に\n帰ってくるよ。\n\nアプリを終了したりして、\nしばらく待っていてよ。",
         "ただ今回は\nと・く・べ・つ に\nボクの力で時間を進めて、\nすぐに" + name +
             "クンが帰ってくるようにしてあげるよ。",
         "このボクの粋な計らいに\n感謝してもらいたいものだね\nフフフ…"})
        .then(this, [this, bringHome] { delay(this, 1.5, bringHome); });
  });
}

// Says four texts where there is a push service and three where there is none, since the one on
// switching notifications off is then left out.
void WorkingScene::explainNotification() {
  suspendUi();
  TouchGuard::of(this).enableTouchArea(false);
  const QString& name = UserData::viewer()->pomulName;
  QStringList texts{name +
                    "クンが\n帰ってくるまで、\nしばらく時間がかかるけど\nアプリを終了しても、\n" +
                    (PushService::current() ? "通知してあげるから" : "ちゃんと帰ってくるから") +
                    "\n安心していいよ。"};
  if (PushService::current()) {
    texts << "もし通知が不要な場合は、\nアプリ内の設定画面で\nOFFに設定してみよ。";
  }
  texts << "そうそう、" + name +
               "クンが\nバイトから帰ってくるまでの間、他の人の部屋をのぞきに行ってみたらどうだい？"
        << "ボクの友達を紹介して\nあげるから、その人の\n部屋に行ってみなよ。\n\nフフフ…";
  letKurageSay(texts).then(this, [this] {
    // The guard is released here and taken again in `setUpNotification`, but the suspension from
    // the top runs on until `finish` there.
    noteExplainedAtWork(ClientFlagId::DONE_EXPLAIN_NOTIFICATION);
    TouchGuard::of(this).release();
    setUpNotification();
    AdBannerManager::instance().showIfNeed();
  });
}

// Expects one open suspension from its caller, which `finish` pays back.
void WorkingScene::setUpNotification() {
  TouchGuard::of(this).disableGlobalTab(true);
  view_->enableMenuButtons(false);
  auto finish = [this] {
    // The finger is first made here. Until then `showFinger` does nothing, also when `greet` calls
    // it.
    if (!finger_) finger_ = make<TutorialFingerRight>();
    showFinger();
    TouchGuard::of(this).release();
    view_->enableMenuButtons(true);
    resumeUi();
  };
  // On Android, or without a push service, no window opens and `finish` runs at once. Elsewhere it
  // waits for the window to close, and `addOnce` keeps it from resuming twice.
  if (OsUtil::isAndroid() || !PushService::current()) {
    if (PushService::current()) NotificationConfigWin::turnOn();
    finish();
  } else {
    addChild(make<NotificationConfigWin>())->sigClose.addOnce(this, finish);
  }
}

void WorkingScene::showBeginnerNavi() {
  // The flag is set while it is read, so later rounds of `greet` in this scene leave here.
  if (std::exchange(alreadyShowBeginnerNavi_, true)) return;
  constexpr double BelowCaption = 112;
  Futures::later().then(this, [this] { BeginnerNavi::show(this, BelowCaption); });
}

void WorkingScene::showBeginnerWorkingNavi() {
  if (WorkHelper::getTotalWorkCount() >= BeginnersJobs) return;
  Toast::show(UserData::viewer()->pomulName + "はバイト中です。帰ってくるまで、待ちましょう。", 4);
}

void WorkingScene::showFinger() {
  if (finger_) finger_->pointAtFriends();
}
