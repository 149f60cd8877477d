/*
 * Steps actors by hand under a frozen clock and checks their order, their time and what happens
 * when the list changes or an actor throws. A test fills manager, and pass moves the clock, runs
 * one update and returns the names written to log during it. The delayed calls hang on the same
 * machinery, since their caller is itself added to the manager.
 */
#include <gtest/gtest.h>

#include "platform/base/Guard.h"
#include "platform/time/Clock.h"
#include "zel/core/ActorManager.h"
#include "zel/core/DelayedFunctionCaller.h"

namespace {

struct ActorTest : testing::Test {
  ActorTest() { Clock::freeze(); }
  // Handlers set by the tests refer to their local variables, so none may stay behind.
  ~ActorTest() override { Guard::setHandler(nullptr); }

  /// An actor that writes its name down at each step.
  Ref<InvisibleActor> named(const QString& name, int priority = 0) {
    auto actor = make<InvisibleActor>();
    actor->setPriority(priority);
    actor->setUpdateFunc([this, name] { log << name; });
    return actor;
  }
  // The log is emptied first, so the result holds this pass alone. The clock counts in
  // milliseconds, hence the factor.
  QStringList pass(double seconds = 0.05) {
    log.clear();
    Clock::moveTo(Clock::now() + seconds * 1000);
    manager.update();
    return log;
  }

  ActorManager manager;
  QStringList log;
};

TEST_F(ActorTest, StepByPriorityThenByArrival) {
  struct {
    const char* name;
    int priority;
  } actors[] = {{"5a", 5},   {"10", 10}, {"5b", 5}, {"5c", 5},   {"A", 0},
                {"-1a", -1}, {"-5", -5}, {"B", 0},  {"-1b", -1}, {"C", 0}};
  for (auto [name, priority] : actors) manager.add(named(name, priority));
  // Higher priorities step first. Among equals only priority 0 keeps the order of arrival; at 5
  // and at -1 the latest comes first, as in 5c 5b 5a.
  EXPECT_EQ(pass().join(" "), "10 5c 5b 5a A B C -1b -1a -5");
  EXPECT_EQ(manager.frame(), 1);
}

TEST_F(ActorTest, WhatChangesDuringAPass) {
  auto last = named("last", -1), twice = named("twice");
  auto changer = make<InvisibleActor>();
  changer->setUpdateFunc([&] {
    log << "changer";
    manager.add(named("behind"));    // steps at once
    manager.add(named("ahead", 1));  // from the next pass on
    manager.remove(last.get());      // no step any more
    manager.remove(twice.get());     // one of its two stays
    changer->clearUpdateFunc();
  });
  manager.add(named("first"));
  manager.add(changer);
  manager.add(twice);
  manager.add(twice);
  manager.add(last);
  // The place that twice keeps isn't stepped in this pass, only from the next one on. In that next
  // pass changer is silent because it cleared its own function.
  EXPECT_EQ(pass().join(" "), "first changer behind");
  EXPECT_FALSE(manager.has(last.get()));
  EXPECT_EQ(pass().join(" "), "ahead first twice behind");

  // An insertion ahead of the one that steps doesn't give it a second step.
  auto high = make<InvisibleActor>();
  high->setPriority(3);
  high->setUpdateFunc([&] {
    log << "high";
    if (manager.frame() == 3) manager.add(named("higher", 9));
  });
  manager.add(high);
  EXPECT_EQ(pass().join(" "), "high ahead first twice behind");

  // A removal that no manager heard of doesn't spoil the next stay.
  manager.remove(last.get());
  manager.add(last);
  EXPECT_TRUE(pass().contains("last"));
}

TEST_F(ActorTest, OneThatThrowsCostsNobodyElse) {
  int reports = 0;
  Guard::setHandler([&](const UncaughtError&) { ++reports; });
  auto broken = make<InvisibleActor>();
  broken->setUpdateFunc([] { throw std::runtime_error("broken"); });
  manager.add(broken);
  manager.add(named("next"));
  EXPECT_EQ(pass(), QStringList("next"));
  EXPECT_EQ(pass(), QStringList("next"));
  // The actor stays in the manager after throwing, so it's reported again in the second pass.
  EXPECT_EQ(reports, 2);
}

TEST_F(ActorTest, TimeOfAnActor) {
  std::vector<double> deltas;
  auto actor = make<InvisibleActor>();
  actor->setUpdateFunc([&](double delta) { deltas.push_back(delta); });
  manager.add(actor);
  manager.xFaster = 2;
  pass(2);  // a stall counts as a tenth of a second, and only then goes faster
  EXPECT_EQ(deltas, std::vector{0.2});
  manager.xFaster = 1;

  actor->sleep(0.1);
  // Three passes make 0.125, more than the 0.1 of sleep, yet the pass that ends the sleep doesn't
  // step. The fourth does.
  for (int i = 0; i < 3; ++i) pass(1 / 24.0);
  EXPECT_EQ(deltas.size(), 1u);
  pass(1 / 24.0);
  EXPECT_EQ(deltas.size(), 2u);
  // Time goes on during sleep: the three silent passes are counted along with the fourth.
  EXPECT_NEAR(actor->updateTime(), 0.2 + 4 / 24.0, 1e-9);
  // Without a duration the sleep lasts until wakeup, here through 100 passes.
  actor->sleep();
  for (int i = 0; i < 100; ++i) pass(0.1);
  EXPECT_EQ(deltas.size(), 2u);
  actor->wakeup();
  actor->setLife(0.15);
  for (int i = 0; i < 3; ++i) pass(0.1);  // the third finds its life run out
  EXPECT_EQ(deltas.size(), 4u);
  EXPECT_FALSE(manager.has(actor.get()));
}

TEST_F(ActorTest, DelayedCalls) {
  Guard::setHandler([&](const UncaughtError&) { log << "report"; });
  auto calls = make<DelayedFunctionCaller>();
  auto owner = make<InvisibleActor>(), gone = make<InvisibleActor>();
  auto call = [&](double seconds, std::function<void()> what) {
    return calls->call(owner.get(), Tie::Holding, seconds, std::move(what));
  };
  manager.add(calls);
  call(0.1, [&] {
    log << "a";
    // Added while the calls are being run, it still runs in the same pass, but after the others
    // that were due.
    call(0, [&] { log << "at once"; });
  });
  // The exception is reported, doesn't keep later calls from running and isn't repeated in the
  // next pass.
  call(0.1, [] { throw std::runtime_error("once"); });
  auto cancelled = call(0.1, [&] { log << "never"; });
  calls->call(gone.get(), Tie::Holding, 0.1, [&] { log << "never"; });
  // Due before the others, it removes one of them from within a running call.
  call(0.05, [&] {
    log << "early";
    calls->removeFunction(cancelled.get());
  });
  gone->dispose();
  EXPECT_EQ(pass(0.06).join(" "), "early");
  EXPECT_EQ(pass(0.06).join(" "), "a report at once");
  EXPECT_TRUE(pass(0.06).isEmpty());
}

TEST_F(ActorTest, AnOwnerThatHoldsHisDelayedCallGoesWithIt) {
  struct Waiting : Object {
    Ref<DelayedFunction> call;
  };
  auto calls = make<DelayedFunctionCaller>();
  auto wait = [&] {
    auto owner = make<Waiting>();
    // The owner holds the call and the call holds the owner, so the pair stays alive after the
    // local reference is gone. Removing the call or destroying the caller has to break that ring,
    // or the owner would never be freed.
    owner->call = calls->call(owner.get(), Tie::Holding, 30, [] {});
    return WeakRef<Waiting>(owner);
  };
  WeakRef<Waiting> removed = wait();
  calls->removeFunction(removed.lock()->call.get());
  EXPECT_FALSE(removed);
  WeakRef<Waiting> atTheEnd = wait();
  calls = nullptr;
  EXPECT_FALSE(atTheEnd);
}

}  // namespace
