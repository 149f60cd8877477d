/*
 * Pins down what futures promise: the order of listeners, who hears of an error, when a timeout
 * counts and when a waiting object is let go. A Completer settles a future by hand, the driver
 * lets time pass, and listeners write to a log that the test compares. Listeners belong to an
 * owner; the fixture's lives through the test, while tests about cancelling and letting go make
 * their own. Tweens belong here because they tell their end through a future.
 */
#include <gtest/gtest.h>

#include "async/Futures.h"
#include "async/Tween.h"
#include "platform/base/Guard.h"
#include "platform/display/Shape.h"
#include "platform/driver/Driver.h"
#include "platform/stage/Stage.h"

namespace {

class Owner : public Object {};

struct FutureTest : testing::Test {
  Driver driver;
  QStringList log;
  Ref<Owner> owner = make<Owner>();

  // The listener copies `what`, since it runs after note() has returned.
  auto note(const QString& what) {
    return [this, what] { log << what; };
  }
  auto noteError() {
    return [this](const Error& error) { log << error.toString(); };
  }
};

TEST_F(FutureTest, ListenersRunInOrderAndOnce) {
  Completer<int> completer;
  auto future = completer.future();
  future.then(owner.get(), [&](int value) { log << QString::number(value); });
  future.then(owner.get(), [&] { throw std::runtime_error("one fails"); });
  future.then(owner.get(), note("last"));
  // What a listener throws comes here and not out of complete(), so the next listener still runs.
  // The handler holds `this` and is therefore taken off before the test ends.
  Guard::setHandler([this](const UncaughtError& error) { log << error.message; });
  completer.complete(7);
  // Only the first result counts: this one and the error after it change nothing.
  completer.complete(8);
  completer.completeError(Error("late"));
  // Added after the end, it runs at once and gets 7.
  future.then(owner.get(), [&](int value) { log << "again " + QString::number(value); });
  EXPECT_EQ(log, QStringList({"7", "one fails", "last", "again 7"}));
  Guard::setHandler(nullptr);
}

TEST_F(FutureTest, StepsFollowOneAnother) {
  Completer<int> completer;
  completer.future()
      .chain(owner.get(), [](int value) { return Futures::success(value * 2); })
      .chain(owner.get(), [](int value) { return QString::number(value); })
      .then(owner.get(), [&](const QString& text) { log << text; });
  completer.complete(21);
  // The step returned a future of its own, whose value, 21 * 2 = 42, arrives only when time runs.
  EXPECT_TRUE(log.isEmpty());
  driver.run(0.01);
  EXPECT_EQ(log.takeFirst(), "42");

  // Whoever waits further down hears of a step whose owner has gone.
  auto step = make<Owner>();
  Completer<> never;
  never.future().chain(step.get(), note("never")).then(owner.get(), note("nor this"), noteError());
  // With its owner gone the step is skipped and its result is an error, so the last in the chain
  // gets noteError() instead of waiting forever.
  step->dispose();
  never.complete();
  EXPECT_EQ(log, QStringList("cancelled"));
}

TEST_F(FutureTest, ATimeoutEndsIt) {
  Completer<> completer;
  completer.future().within(20).then(owner.get(), note("value"), noteError());
  driver.run(19);
  EXPECT_TRUE(log.isEmpty());
  driver.run(2);
  // Comes at 21 seconds, after the timeout, and adds nothing to the log.
  completer.complete();
  ASSERT_EQ(log.size(), 1);
  EXPECT_TRUE(log[0].startsWith("timeout :FutureTest.cpp, line ")) << log[0].toStdString();
}

TEST_F(FutureTest, TheImpatientOneSpeaksForHimselfAlone) {
  Completer<int> completer;
  // within() gives a future of its own. Its giving up at 5 seconds leaves the completer open, so
  // the other listener still gets the value after 6.
  completer.future().within(5).then(owner.get(), note("too early"), note("gives up"));
  completer.future().within(20).then(owner.get(), note("in time"), note("too late"));
  driver.run(6);
  EXPECT_EQ(log.takeFirst(), "gives up");
  completer.complete(1);
  driver.run(20);
  EXPECT_EQ(log, QStringList("in time"));
}

TEST_F(FutureTest, NobodyGivesUpWhatCantBeTakenBack) {
  Completer<> question, purchase;
  auto buy = question.future().chain(owner.get(), [=] { return purchase.future(); });
  auto giveUp = note("gives up");
  buy.within(20).then(owner.get(), note("bought"), giveUp);
  Futures::parallel(buy, Futures::success()).within(20).then(owner.get(), note("all"), giveUp);
  driver.run(19);
  // Bound before the question is answered at 19 seconds. When the 20 are over, the chain already
  // waits for the bound purchase, so neither timeout fires, not even the one around parallel().
  purchase.future().core()->bind();
  question.complete();
  driver.run(60);
  EXPECT_TRUE(log.isEmpty());
  purchase.complete();
  // Which of the two hears first is left open.
  log.sort();
  EXPECT_EQ(log, QStringList({"all", "bought"}));
}

TEST_F(FutureTest, AnAnswerLetsGoOfWhoWaitsWithATimeout) {
  Completer<> completer;
  auto screen = make<Owner>();
  WeakRef<Owner> left(screen);
  completer.future().within(20).then(screen.get(), note("value"), noteError());
  // From here only the pending wait holds the object.
  screen = nullptr;
  EXPECT_TRUE(left);
  completer.complete();
  EXPECT_EQ(log, QStringList("value"));
  // No time has run, so the answer itself has let go of it, not the end of the 20 seconds.
  EXPECT_FALSE(left);
}

TEST_F(FutureTest, ManyAtOnce) {
  Completer<int> a;
  Completer<QString> b;
  auto both = Futures::parallel(a.future(), b.future(), Futures::delayed(1));
  std::vector<double> progress;
  both.onProgress(owner.get(), [&](double ratio) { progress.push_back(ratio); });
  both.then(owner.get(), [&](const ParallelValues& values) {
    log << QString::number(values.get<int>(0)) + values.get<QString>(1);
  });
  b.complete("b");
  driver.run(1.1);
  a.complete(1);
  EXPECT_EQ(log.takeFirst(), "1b");
  ASSERT_EQ(progress.size(), 3u);
  // Each finished future adds a third: b gives 1/3, the delay 2/3, a gives 1.
  EXPECT_NEAR(progress[1], 2 / 3.0, 1e-9);

  Futures::parallel(Futures::success(1), Futures::error(Error("no")))
      .then(owner.get(), note("never"), [&](const Error& error) {
        // When one fails, the error carries a result for each future in its place, so the value of
        // the one that succeeded can still be read.
        log << QString::number(error.data[0].toObject<ParallelResult>()->value<int>());
        log << error.data[1].toObject<ParallelResult>()->error().message;
      });
  // The failed one is passed over for the first that succeeds.
  Futures::first(std::vector{Futures::error<int>(Error("x")), Futures::success(5)})
      .then(owner.get(), [&](int value) { log << "first " + QString::number(value); });
  Futures::forEach(std::vector{1, 2, 3}, [](int n) {
    return Futures::success(n * n);
  }).then(owner.get(), [&](const std::vector<int>& squares) {
    log << QString::number(squares[2]);
  });
  driver.run(0.1);
  EXPECT_EQ(log, QStringList({"1", "no", "first 5", "9"}));

  log.clear();
  // The function may also return a plain value; then the list is there without any time running.
  Futures::forEach(std::vector{1, 2}, [](int n) {
    return QString::number(n);
  }).then(owner.get(), [&](const std::vector<QString>& texts) { log << texts[0] << texts[1]; });
  log << make<ParallelResult>(std::any(7))->toString();
  EXPECT_EQ(log, QStringList({"1", "2", "ParallelResult{_isError=false,_data=7}"}));
}

TEST_F(FutureTest, TweensEndWhereTheyShould) {
  auto node = Stage::get().addChild(make<Shape>());
  node->setX(10);
  auto tween = Tween::to(node.get(), 0.5, {.x = 110, .alpha = 0}, Ease::BackOut);
  tween->done().then(owner.get(), note("done"));
  driver.run(0.4);
  // BackOut passes its goal before it settles, so at 0.4 of 0.5 seconds x lies beyond 110. The end
  // must be exact all the same.
  EXPECT_GT(node->x(), 110);  // swings over
  driver.run(0.2);
  EXPECT_EQ(node->x(), 110);
  EXPECT_EQ(node->alpha(), 0);
  EXPECT_EQ(log.size(), 1);
  auto stopped = Tween::to(node.get(), 1, {.x = 0});
  driver.run(0.5);
  driver.setActive(false);
  // These 5 seconds would bring x to 0 if the tween went on in the background.
  driver.run(5);
  EXPECT_GT(node->x(), 40) << "it stands still in the background";
  driver.setActive(true);
  // Stopping leaves the node where it is and does not jump to the end.
  stopped->stop();
  double x = node->x();
  driver.run(1);
  EXPECT_EQ(node->x(), x);
  for (int ease = 0; ease <= static_cast<int>(Ease::BounceInOut); ++ease) {
    EXPECT_NEAR(Tween::curve(static_cast<Ease>(ease), 0), 0, 1e-9);
    EXPECT_NEAR(Tween::curve(static_cast<Ease>(ease), 1), 1, 1e-9);
    // Looks for a jump in the middle, where the two halves of an InOut curve meet.
    EXPECT_NEAR(Tween::curve(static_cast<Ease>(ease), 0.4999),
                Tween::curve(static_cast<Ease>(ease), 0.5001), 0.01);
  }
}

TEST_F(FutureTest, WhatWillNeverSettleKeepsNoListener) {
  Completer<> never;
  auto node = make<Shape>();
  auto tween = Tween::to(node.get(), 60, {.x = 1});
  struct {
    const char* what;
    Future<> future;
    std::function<void(Object&)> end;
  } cases[] = {{"stopped", tween->done(), [&](Object&) { tween->stop(); }},
               {"disposed of", never.future(), [](Object& waiting) { waiting.dispose(); }}};
  for (auto& test : cases) {
    auto waiting = make<Owner>();
    WeakRef<Owner> left(waiting);
    // The listener holds its own owner, so the object can go only if the listener is dropped,
    // though the future never settles.
    test.future.then(waiting.get(), [waiting] {});
    test.end(*waiting);
    waiting = nullptr;
    EXPECT_FALSE(left) << test.what;
  }
}

TEST_F(FutureTest, OneOfAnyTypeCanBeWaitedFor) {
  Completer<int> answered, silent;
  // An empty one is done at once and reports no progress, the answered one reports 1 and is done,
  // and the silent one runs into its timeout: "done", "1 done", "late".
  for (AnyFuture future : {AnyFuture(), AnyFuture(answered.future()), AnyFuture(silent.future())}) {
    future.onProgress(owner.get(), [&](double ratio) { log << QString::number(ratio); });
    future.withoutValue().within(1).then(owner.get(), note("done"), note("late"));
  }
  answered.complete(3);
  driver.run(2);
  EXPECT_EQ(log.join(" "), "done 1 done late");
}

TEST_F(FutureTest, StepsThatKeepTheProgressAndMendErrors) {
  Completer<int> mirror, origin;
  auto halved = mirror.future()
                    .recover(owner.get(), [&] { return origin.future(); })
                    .convert(owner.get(), [](int n) -> Result<int> {
                      if (n % 2) return Error("odd");
                      return n / 2;
                    });
  mirror.setProgress(0.25);
  EXPECT_EQ(halved.progress(), 0.25);
  // From here the origin stands in for the mirror, and its progress shows through.
  mirror.completeError(Error("down"));
  origin.setProgress(0.5);
  EXPECT_EQ(halved.progress(), 0.5);
  origin.complete(7);
  // 7 is odd, so the error "odd" becomes its length, 3. The next recover() finds no error and lets
  // the 3 through.
  halved.recover(owner.get(), [](const Error& error) { return error.message.size(); })
      .recover(owner.get(), [] { return -1; })
      .then(owner.get(), [&](int n) { log << QString::number(n); });
  EXPECT_EQ(log, QStringList("3"));
}

TEST_F(FutureTest, TweensAlongACurveAndWithoutEnd) {
  auto node = make<Shape>();
  Tween::curveTo(node.get(), 1, {50, -100}, {100, 0});
  driver.run(0.5);
  // Halfway along the curve the middle point counts half: -100 / 2 = -50.
  EXPECT_NEAR(node->y(), -50, 1);
  driver.settle();
  EXPECT_EQ(QPointF(node->x(), node->y()), QPointF(100, 0));

  auto bob = Tween::endless(node.get(), {{1, {.y = 100}}, {1, {.y = 0}}});
  // A round takes 2 seconds, so 20.25 is a quarter second into the eleventh: y is 25, then 75 on
  // the way up, 75 and 25 on the way down.
  driver.run(20.25);
  for (double y : {25, 75, 75, 25}) {
    EXPECT_NEAR(node->y(), y, 5);
    driver.run(0.5);
  }
  // A movement without end is not counted as pending.
  EXPECT_EQ(PendingWork::count(PendingWork::Movement), 0);
  // The tween does not keep its node alive, and stops once the node is gone.
  node = nullptr;
  driver.run(0.1);
  EXPECT_FALSE(bob->isRunning());
}

}  // namespace
