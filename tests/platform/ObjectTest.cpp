/*
 * Checks that callbacks live and die with the object they are registered for. Signals, timers and
 * kept objects each get an owner, and the tests dispose of owners before, during or after the
 * calls to see which callbacks still run. Most evidence is a list of words that callbacks append
 * to, so one comparison covers order, count and absence. The clock test freezes time and moves it
 * by hand, so no test waits.
 */
#include <gtest/gtest.h>

#include "platform/base/ClassInfo.h"
#include "platform/base/Guard.h"
#include "platform/base/Signal.h"
#include "platform/base/Value.h"
#include "platform/time/Clock.h"

namespace {

// Appends its name to a list it doesn't own, which must outlive it. Made without a list it can
// only serve as an owner or a value, because hear() dereferences the pointer unchecked.
class Listener : public Object {
 public:
  explicit Listener(QStringList* heard = nullptr, QString name = {}) : heard_(heard), name_(name) {}
  void hear() { *heard_ << name_; }

 private:
  QStringList* heard_;
  QString name_;
};

// A timer started in the constructor makes make() throw std::logic_error. The same call in
// setUp(), as in Failing below, goes through.
class Hasty : public Object {
 public:
  Hasty() {
    Clock::after(this, 1, [] {});
  }
};

TEST(Object, ANullReferenceThrowsInsteadOfCrashing) {
  Ref<Listener> nobody;
  EXPECT_THROW(nobody->hear(), NullReference);
  EXPECT_THROW(make<Hasty>(), std::logic_error);
}

TEST(Object, DisposingDropsTheCallbacksOfWhatItKeepsToo) {
  QStringList heard;
  Signal<> signal;
  auto owner = make<Listener>(&heard, "owner");
  // keep() ties the helper to the owner, so disposing of the owner alone must silence both. The
  // second dispatch therefore adds nothing to the two words.
  auto helper = owner->keep(make<Listener>(&heard, "helper"));
  signal.add(owner.get(), &Listener::hear);
  signal.add(helper.get(), &Listener::hear);
  signal.dispatch();
  owner->dispose();
  signal.dispatch();
  EXPECT_EQ(heard, QStringList({"owner", "helper"}));
}

TEST(Signal, CallsThoseWhoListenedWhenItBegan) {
  QStringList heard;
  Signal<> signal;
  auto a = make<Listener>(&heard, "a"), b = make<Listener>(&heard, "b"),
       c = make<Listener>(&heard, "c");
  // In the first dispatch this runs first and changes the list of listeners under way. The
  // disposed b stays silent, c is still called although it was removed, and the newly added a
  // waits for the second dispatch, where it is the only one left.
  signal.addOnce(a.get(), [&] {
    heard << "first";
    signal.removeAll();
    b->dispose();
    signal.add(a.get(), &Listener::hear);
  });
  signal.add(b.get(), &Listener::hear);
  signal.add(c.get(), &Listener::hear);
  signal.add(c.get(), &Listener::hear);  // has no effect
  signal.dispatch();
  EXPECT_EQ(heard, QStringList({"first", "c"}));
  signal.dispatch();
  EXPECT_EQ(heard, QStringList({"first", "c", "a"}));
}

TEST(Signal, AListenerThatThrowsCostsTheOthersNothing) {
  QStringList heard;
  Signal<> signal;
  auto a = make<Listener>(&heard, "a");
  signal.add(a.get(), [] { throw std::runtime_error("reported"); });
  signal.add(a.get(), &Listener::hear);
  // Errors go into the same list as the calls, which shows that the error is reported before the
  // next listener runs. The handler refers to a local list, so it must be unset before the test
  // ends.
  Guard::setHandler([&](const UncaughtError& error) { heard << error.message; });
  signal.dispatch();
  Guard::setHandler(nullptr);
  EXPECT_EQ(heard, QStringList({"reported", "a"}));
}

TEST(Signal, DisposingFreesAListenerThatHoldsItsOwner) {
  struct Window : Object {
    Signal<> sigClose;
  };
  for (bool fromInside : {false, true}) {
    auto window = make<Window>();
    WeakRef<Window> left(window);
    QString heard;
    // The window owns the signal, the signal owns this closure and the closure holds the window: a
    // cycle that only disposing breaks. Reading `word` after dispose() needs the closure to
    // outlive its own removal until the call returns.
    window->sigClose.add(window.get(), [window, &heard, word = QString("closed")] {
      window->dispose();
      heard = word;
    });
    window = nullptr;
    ASSERT_TRUE(left);
    fromInside ? left.get()->sigClose.dispatch() : left.get()->dispose();
    EXPECT_FALSE(left);
    EXPECT_EQ(heard, fromInside ? "closed" : "");
  }
}

TEST(Object, AFailedSetUpLeavesNoTimer) {
  // Static, because a local class can't use the automatic variables of the function around it.
  static WeakRef<Object> left;
  class Failing : public Object {
    void setUp() override {
      left = this;
      Clock::after(this, 1, [] {});
      throw std::runtime_error("half made");
    }
  };
  EXPECT_THROW(make<Failing>(), std::runtime_error);
  EXPECT_FALSE(left);
}

TEST(Value, APointerIsAnObjectOrRefused) {
  auto object = make<Listener>();
  EXPECT_EQ(Value(object.get()).toObject<Listener>(), object);
  EXPECT_TRUE(Value(static_cast<Listener*>(nullptr)).isNull());
  // C++ converts any pointer to bool implicitly, so a pointer to something else could otherwise
  // slip in as a truth value.
  static_assert(!std::is_constructible_v<Value, int*> && !std::is_constructible_v<Value, QString*>);
}

TEST(Clock, FiresInOrderOfTimeAndMakesUpForFewCalls) {
  Clock::freeze();
  auto owner = make<Listener>();
  QStringList fired;
  auto note = [&](const char* what) { return [&fired, what] { fired << what; }; };
  double start = Clock::now();
  // Takes seconds since the start, not since the last run; the clock itself counts in
  // milliseconds.
  auto run = [&](double seconds) {
    Clock::moveTo(start + seconds * 1000);
    Clock::runUntil(Clock::now());
  };
  Clock::after(owner.get(), 0.03, note("c"));
  Clock::after(owner.get(), 0.01, note("a"));
  // Due at the same time as "a" but registered later, so it fires second. What it starts with
  // next() doesn't run within the same runUntil(), only in the next one, even though the time
  // hasn't moved.
  Clock::after(owner.get(), 0.01, [&] {
    fired << "b";
    Clock::next(owner.get(), note("later"));
  });
  run(0.03);
  EXPECT_EQ(fired, QStringList({"a", "b", "c"}));  // what was started meanwhile waits for its turn
  run(0.03);
  EXPECT_EQ(fired.takeLast(), "later");
  fired.clear();

  // Started at 0.03, so it is due at 0.13 and 0.23: two ticks by 0.25. The jump to 60 seconds
  // passes almost 600 more, of which only five or six are made up.
  auto timer = Clock::every(owner.get(), 0.1, note("tick"));
  run(0.25);
  EXPECT_EQ(fired.size(), 2);
  run(60);
  EXPECT_LE(fired.size(), 2 + 6);
  EXPECT_GE(fired.size(), 2 + 5);
  Clock::stop(timer);
  fired.clear();
  Clock::after(owner.get(), 2 * 86400, note("days"));
  run(86400);
  owner->dispose();
  run(3 * 86400);
  EXPECT_TRUE(fired.isEmpty());
}

}  // namespace
