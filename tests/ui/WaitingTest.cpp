/*
 * Puts pending futures into the waiting helpers and checks what the player sees and what the
 * caller hears. A test lets hear write the outcome into heard, then ends the Completer and moves
 * time on through driver. Reading with taken empties heard, so a check covers only what came since
 * the one before. The later tests cover the choice between dialog and error scene, the wording of
 * errors and loops of asynchronous steps.
 */
#include "model/shop/PurchaseEvent.h"
#include "platform/base/App.h"
#include "quorbi/model/Errors.h"
#include "quorbi/model/JsonRpcError.h"
#include "scenes/common/ErrorScene.h"
#include "scenes/title/BootLoadingScene.h"
#include "support/Screen.h"
#include "support/StandIn.h"
#include "support/World.h"
#include "ui/dialog/TamveloDialog.h"
#include "util/DisplayErrorUtil.h"
#include "util/FutureUtil.h"
#include "util/ParallelResultUtil.h"
#include "util/TransitSceneUtil.h"
#include "util/waiting/HandleFutureUtil.h"
#include "zel/display/LoadingIconWithDark.h"

namespace {

using Wait = HandleFutureUtil;

struct WaitingTest : ScreenTest {
  void hear(const Future<int>& future) {
    future.then(
        ear.get(), [this](int value) { heard << QString::number(value); },
        [this](const Error& error) { heard << "failed" + QString::number(error.code); });
  }
  // Returns false when the text isn't on screen or when a dialog is still open after the tap, so a
  // message that was put up twice fails the test here.
  bool close(const QString& text) {
    driver.settle();
    if (!driver.shows(text)) return false;
    driver.tap("OK");
    driver.settle();
    return !Director::isShowingTamveloDialog();
  }
  Completer<int> call;
};

TEST_F(WaitingTest, AnAnswerEndsTheWait) {
  hear(Wait::syncNormal(call.future()));
  EXPECT_TRUE(LoadingIconWithDark::isShowing());
  driver.run(5);
  call.complete(3);
  EXPECT_FALSE(LoadingIconWithDark::isShowing());
  driver.run(30);
  EXPECT_EQ(taken(), "3");
  EXPECT_FALSE(Director::isShowingTamveloDialog());
}

TEST_F(WaitingTest, AFailureIsToldOnce) {
  hear(Wait::syncNormal(call.future()));
  driver.run(5);
  call.completeError(JsonRpcError::make(Errors::ALREADY_GOT_FOURKOMA_BONUS, "x"));
  // The caller hears of the failure while the dialog is still open, unlike with syncNoTimeout
  // below. The dialog's words come from the code, not from the message "x".
  EXPECT_EQ(taken(), "failed10020");
  EXPECT_TRUE(close("ボーナスは既に受け取り済みです。"));
  driver.run(30);
  EXPECT_FALSE(Director::isShowingTamveloDialog() || LoadingIconWithDark::isShowing());
}

TEST_F(WaitingTest, ALateAnswerReachesOnlyWhoWaitsLonger) {
  bool isNoted = false;
  call.future().then(app(), [&] { isNoted = true; });
  hear(Wait::syncNormal(call.future()));
  // The limit lies beyond the 5 run in the tests above and is over by 21. The wait then fails by
  // itself with code 0, though the call is still open.
  driver.run(21);
  EXPECT_EQ(taken(), "failed0");
  EXPECT_TRUE(close("通信に失敗しました。通信状況がよい状態で再度お試しください。"));
  call.complete(3);
  EXPECT_EQ(taken(), "");
  EXPECT_TRUE(isNoted);
}

TEST_F(WaitingTest, WithoutALimitThePlayerReadsFirst) {
  hear(Wait::syncNoTimeout(call.future()));
  driver.run(60);
  EXPECT_TRUE(LoadingIconWithDark::isShowing());
  call.completeError(JsonRpcError::make(10003, "売り切れです"));
  driver.run(1);
  // The failure is held back until the dialog is closed: nothing is heard here, and failed10003
  // only after OK.
  EXPECT_EQ(taken(), "");
  EXPECT_TRUE(close("売り切れです"));
  EXPECT_EQ(taken(), "failed10003");

  // The call has already failed, so the same future answers again without time being run. With
  // showError false there is no dialog to hold the failure back.
  hear(Wait::syncNoTimeout(call.future(), true, /*showError=*/false));
  EXPECT_EQ(taken(), "failed10003");
  EXPECT_FALSE(Director::isShowingTamveloDialog() || LoadingIconWithDark::isShowing());

  hear(Wait::asyncEasy(call.future(), {}, "通知の設定に失敗しました"));
  driver.run(2.3);
  EXPECT_TRUE(driver.shows("通知の設定に失敗しました"));
  driver.run(0.3);
  EXPECT_FALSE(driver.shows("通知の設定に失敗しました"));
}

TEST_F(WaitingTest, WhatCantGoOnBeginsAnew) {
  StandIn standIn;
  startServices();
  standIn.hang();  // the boot stays at its beginning
  Completer<int> late;
  hear(Wait::syncNoTimeout(late.future()));
  // Two waits are open now. Only this one fails, which brings on the restart while late is still
  // pending.
  hear(Wait::syncWithTransitErrorScene(call.future()));
  call.completeError(JsonRpcError::requestTimeout(Error("x")));
  driver.run(0.4);
  EXPECT_FALSE(Director::isShowingTamveloDialog());
  driver.run(0.5);
  EXPECT_TRUE(close(
      "アプリを再起動します。(通信に失敗しました。通信状況がよい状態で再度お試しください。)"));
  EXPECT_TRUE(Director::runningScene().as<BootLoadingScene>());
  // The caller of the failed wait is told nothing, since the restart takes the place of its
  // failure.
  EXPECT_EQ(taken(), "");
  // What was asked for before has nothing to say at the start.
  late.completeError(Error("x"));
  driver.run(1);
  EXPECT_EQ(taken(), "failed0");
  EXPECT_FALSE(Director::isShowingTamveloDialog());

  // So does a screen that can't be made.
  struct Broken : Scene {
    void initialize() override { throw std::runtime_error("broken"); }
  };
  expectError("broken");
  Director::replaceScene(classOf<Broken>());
  driver.run(1);
  EXPECT_TRUE(close("アプリを再起動します。 画面を開けませんでした。"));
  EXPECT_TRUE(Director::runningScene().as<BootLoadingScene>());
}

TEST_F(WaitingTest, WhatTheRulesForbidIsToldAndNothingBeginsAnew) {
  // MASTER_UPDATED alone leads to ErrorScene and opens no dialog; the other codes in the range
  // open a dialog and stay out of ErrorScene.
  for (int code = Errors::GENERAL; code <= Errors::REWARD_LIMIT; ++code) {
    bool isBroken = code == Errors::MASTER_UPDATED;
    TransitSceneUtil::transitErrorScene("失敗しました", JsonRpcError::make(code, "いまは、だめ"));
    driver.run(0.1);
    EXPECT_EQ(bool(Director::runningScene().as<ErrorScene>()), isBroken) << code;
    EXPECT_EQ(Director::isShowingTamveloDialog(), !isBroken) << code;
    // Dialog and scene outlive a turn of the loop. Without this reset the next code would be
    // judged by what the last one left.
    TamveloDialog::dismissAll();
    Director::replaceScene(make<Scene>());
  }
}

TEST_F(WaitingTest, EachErrorHasItsWords) {
  World world;
  World::items("{'5':{'type':'obj','name':'いす'}}");
  auto purchase = [](bool cancel, bool deferred) {
    return Error(Error::Kind::General, "", 0, make<PurchaseEvent>("failed", cancel, deferred));
  };
  auto results = ValueList{make<ParallelResult>(std::any(1)),
                           make<ParallelResult>(JsonRpcError::make(10003, "m"))};
  Error parallel(Error::Kind::General, "", 0, results);
  struct Case {
    Error error;
    QString words;
  };
  // A Japanese message is shown as it stands, while the English "Internal error" under the same
  // code -32603 gives way to the connection text. For a purchase the two flags decide first, and
  // "failed" is used only when both are false.
  for (const Case& test : std::vector<Case>{
           {JsonRpcError::make(Errors::NG_WORD, "", "abc"), "abcはNGワードです。"},
           {JsonRpcError::make(Errors::TOO_MUCH_CONTENTION, "x"), "1分ほど時間をおいて"},
           {JsonRpcError::make(-32603, "Internal error"),
            "通信エラーが発生しました 通信に失敗しました。"},
           {JsonRpcError::make(10000, ""), "通信エラーが発生しました "},
           {JsonRpcError::make(-32603, "ログイン出来ませんでした"), "ログイン出来ませんでした"},
           {purchase(true, false), "購入をキャンセルしました"},
           {purchase(false, true), "お支払いが保留中です"},
           {purchase(false, false), "エラーが発生しました failed"},
           {parallel, "m"},
           {Error("画像の取得に失敗しました"), "エラーが発生しました 画像の取得に失敗しました"},
           {Error(Error::Kind::Network, "Connection closed", 2),
            "エラーが発生しました 通信に失敗しました。"}}) {
    DisplayErrorUtil::show(test.error);
    EXPECT_TRUE(close(test.words)) << test.words;
  }
  EXPECT_EQ(DisplayErrorUtil::reason(JsonRpcError::make(10003, "いっぱいです")), "いっぱいです");
  EXPECT_EQ(DisplayErrorUtil::reason(parallel), "m");
  EXPECT_EQ(DisplayErrorUtil::reason(JsonRpcError::make(-32603, "Internal error")),
            "通信に失敗しました。通信状況がよい状態で再度お試しください。");
  EXPECT_EQ(ParallelResultUtil::toString(DisplayErrorUtil::resultsOf(parallel)),
            "エラーコード10003:m\n");
  EXPECT_EQ(ParallelResultUtil::toString(
                {make<ParallelResult>(JsonRpcError::make(408, "Request Timeout"))}),
            "通信に失敗しました。通信状況がよい状態で再度お試しください。\n");
  // Pairs of item id and missing count: {5, 3} finds いす in the table, {99, 1} finds no item and
  // gets the words for an unknown one.
  Value missing = ValueList{ValueList{5, 3}, ValueList{99, 1}};
  EXPECT_EQ(DisplayErrorUtil::showNoItemMessage(JsonRpcError::make(Errors::NO_ITEM, "x", missing)),
            "いすが3個たりません。\n不明なアイテムが1個たりません。\n");
  EXPECT_EQ(DisplayErrorUtil::showNoItemMessage(JsonRpcError::make(Errors::NO_ITEM, "x")), "x");
}

TEST_F(WaitingTest, StepsRunOneAfterTheOther) {
  // Writes its index when it starts and ends 1 later with ten times the index, except that index 2
  // fails.
  auto step = [this](int index) {
    heard << QString::number(index);
    return Futures::delayed(1).chain(ear.get(), [index] {
      return index == 2 ? Futures::error<int>(Error("no")) : Futures::success(index * 10);
    });
  };
  auto plain = [step](int index) { return step(index).chain(make<Object>().get(), [] {}); };
  auto end = [this] { heard << "done"; };
  auto fail = [this] { heard << "failed"; };
  FutureUtil::forLoop(2, plain).then(ear.get(), end, fail);
  driver.run(0.5);
  EXPECT_EQ(taken(), "0");
  driver.run(5);
  EXPECT_EQ(taken(), "1 done");
  FutureUtil::forLoop(3, plain, 1).then(ear.get(), end, fail);
  driver.run(5);
  EXPECT_EQ(taken(), "1 2 failed");
  FutureUtil::forLoop(0, plain).then(ear.get(), end, fail);
  EXPECT_EQ(taken(), "");  // never at once
  driver.run(0.1);
  EXPECT_EQ(taken(), "done");

  auto each = [&](std::vector<int> list) {
    // The listener gets the last step's value: {4, 7} ends with 7 * 10 = 70. In {4, 2, 7} the
    // failure of 2 stops the loop before 7 and comes out as an empty optional, just as an empty
    // list does.
    FutureUtil::forEachLoop(list, [step](int element, int) {
      return step(element);
    }).then(ear.get(), [this](const std::optional<int>& last) {
      heard << (last ? "last" + QString::number(*last) : "nothing");
    });
    driver.run(5);
    return taken();
  };
  EXPECT_EQ(each({4, 7}), "4 7 last70");
  EXPECT_EQ(each({4, 2, 7}), "4 2 nothing");
  EXPECT_EQ(each({}), "nothing");
}

}  // namespace
