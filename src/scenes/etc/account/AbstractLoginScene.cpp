/*
 * Carries every way of signing in or registering along one path. addView() ties the buttons to
 * attempts, and await() follows each attempt under a busy screen, heeding only the newest one.
 * Success goes through onCompleteConnet() to reloadRecord(), which closes the scene and announces
 * it; failure is told to the player. An attempt that uses the browser must call watchBrowser()
 * before await(), because it starts by ending the previous attempt and would otherwise take down
 * the new busy screen.
 */
#include "scenes/etc/account/AbstractLoginScene.h"

#include "async/Futures.h"
#include "helper/player/TutorialStatus.h"
#include "helper/system/UnsavedWork.h"
#include "platform/base/App.h"
#include "platform/stage/Stage.h"
#include "scenes/etc/account/LoginMethodsView.h"
#include "service/UserDataService.h"
#include "ui/GlobalTab.h"
#include "ui/dialog/TamveloDialog.h"
#include "util/DisplayErrorUtil.h"
#include "util/waiting/HandleFutureUtil.h"
#include "zel/core/Director.h"
#include "zel/util/OsUtil.h"

namespace {

// Returns the alert's future, so await() can hold back Account::keepsPlayer() until that
// completes.
Future<> onErrorConnet(const Error& error) {
  return TamveloDialog::showAlert("エラー",
                                  "連携に失敗しました。\n" + DisplayErrorUtil::toString(error));
}

}  // namespace

Ref<LoginMethodsView> AbstractLoginScene::addView(const char* file, Purpose purpose) {
  keep(make<UnsavedWork>());  // he comes back from the browser to hear how it went
  auto view = addChild(make<LoginMethodsView>(file));
  view->closeBtn->sigTouch.addOnce(this, [] { Director::popScene(); });
  view->btnTwitter->sigTouch.add(this, [this] {
    watchBrowser();
    await(Quorbi::current()->connectTwitter(), "twitter", onErrorConnet);
  });
  view->btnMixi->sigTouch.add(this, [this] {
    watchBrowser();
    await(Quorbi::current()->connectMixi(), "mixi", onErrorConnet);
  });
  view->btnApple->sigTouch.add(this, [=, this] { connectApple(purpose); });
  // On a page for signing in, the mail button gets no handler here; loginWithMail() takes the
  // address and password instead.
  if (purpose == Purpose::Register) {
    view->btnMail->sigTouch.add(this, &AbstractLoginScene::registerMail);
  }
  return view;
}

// Android goes through the browser and so skips the guest question. Elsewhere the question comes
// only before signing in, not before registering.
void AbstractLoginScene::connectApple(Purpose purpose) {
  if (OsUtil::isAndroid()) {
    watchBrowser();
    await(Quorbi::current()->connectAppleWeb(), "Apple", onErrorConnet);
  } else if (!Account::refusesApple()) {
    auto connect = [=, this] {
      await(Quorbi::current()->connectApple(purpose == Purpose::Register), "Apple", onErrorConnet);
    };
    purpose == Purpose::SignIn ? askGuest(connect) : connect();
  }
}

/// No way leads back to a guest. In the browser, the platform's pages say so.
void AbstractLoginScene::askGuest(std::function<void()> goOn) {
  bool hasPlayed = TutorialStatus::choiceLoginOrNotLogin();
  // Goes on at once unless choiceLoginOrNotLogin() is true and the account lacks
  // enableClientLogout. If the player then says no, nothing is started.
  if (!hasPlayed || Account::person()->enableClientLogout) return goOn();
  TamveloDialog::showQuestionDialog(
      "確認", "ログインすると、\nいまのゲストのデータにはもどれません。\nログインしますか？")
      .then(this, [goOn = std::move(goOn)](bool yes) {
        if (yes) goOn();
      });
}

void AbstractLoginScene::registerMail() {
  watchBrowser();
  await(Quorbi::current()->registerMailPassword(), {},
        [](const Error& error) { return DisplayErrorUtil::show(error); });
}

void AbstractLoginScene::loginWithMail(const QString& mail, const QString& password) {
  askGuest([=, this] {
    await(Quorbi::current()->loginWithMailPassword(mail, password), {}, onErrorConnet);
  });
}

void AbstractLoginScene::watchBrowser() {
  endAttempt();
  // The busy screen is off while he is in the browser and comes back on his return, until the
  // attempt is settled. The return is listened for only once he has left.
  onLeave_ = Stage::get().sigLeave.addOnce(this, [this] {
    busyScreen_.set(false);
    onReturn_ = Stage::get().sigReturn.addOnce(this, [this] { busyScreen_.set(true); });
  });
}

void AbstractLoginScene::await(const Future<Ref<Person>>& attempt, const QString& connectingSns,
                               Future<> (*tell)(const Error&)) {
  busyScreen_.set(true);
  // The busy screen gives up after a while, so he may have tried again or left meanwhile.
  auto hasLeft = [self = WeakRef(this)] { return !self.get() || self.get()->hasEnded_; };
  // With attempts 1 and 2 under way, lastAttempt_ is 2, so the answer to 1 is dropped. hasLeft()
  // must be tested first, as the scene that holds lastAttempt_ may be gone.
  auto isAwaited = [=, this, number = ++lastAttempt_] {
    return !hasLeft() && number == lastAttempt_;
  };
  // Bound to the app, not to the scene, so that Account::keepsPlayer() is still called when the
  // answer comes after he has left.
  attempt.then(
      app(),
      [=, this] {
        if (hasLeft()) return void(Account::keepsPlayer());
        if (!isAwaited()) return;
        endAttempt();
        onCompleteConnet(connectingSns);
      },
      [=, this](const Error& error) {
        if (hasLeft()) return void(Account::keepsPlayer());
        if (!isAwaited()) return;
        endAttempt();
        tell(error).then(app(), &Account::keepsPlayer);
      });
}

void AbstractLoginScene::endAttempt() {
  // The ids are set to 0 as they are taken, so calling this again, as finalize() does, never
  // removes the same listener twice.
  Stage::get().sigLeave.remove(std::exchange(onLeave_, 0));
  Stage::get().sigReturn.remove(std::exchange(onReturn_, 0));
  busyScreen_.set(false);
}

void AbstractLoginScene::onCompleteConnet(const QString& connectingSns) {
  // When choiceLoginOrNotLogin() is false, the record is loaded without a message.
  if (!TutorialStatus::choiceLoginOrNotLogin()) return reloadRecord();
  QString message =
      connectingSns.isEmpty()
          ? "ログインが完了しました。ユーザーデータを再読み込みします。"
          : connectingSns + "でのログインに成功しました。ユーザーデータを再読み込みします。";
  TamveloDialog::showAlert("", message).then(this, &AbstractLoginScene::reloadRecord);
}

void AbstractLoginScene::reloadRecord() {
  auto reload = HandleFutureUtil::syncWithTransitErrorScene($userData().getSelf());
  // The refresh of the tab is bound to the app because this scene is being popped by the other
  // continuation.
  reload.chain(app(), [] { return Futures::later(); }).then(app(), [] {
    GlobalTab::instance().refreshEnabled();
  });
  reload.then(this, [this] {
    // Reached only when the record was loaded, so sigComplete is never sent for a failed reload.
    Director::popScene(popNum);
    sigComplete.dispatch();
  });
}

void AbstractLoginScene::finalize() {
  // Others may still hold the scene after its end, so a weak reference alone wouldn't show await()
  // that he has left.
  hasEnded_ = true;
  endAttempt();
}
