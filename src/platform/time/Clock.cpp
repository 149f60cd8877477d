/*
 * Keeps timers in a queue sorted by due moment and fires them when `runUntil` is told how far time
 * has come. A second map leads from a timer's number to its due moment, from which the queue's key
 * is rebuilt, so the two maps must change together. Whoever drives the clock can sleep until
 * `nextDue`, and the wake-up call tells it when a new timer is due sooner. Freezing swaps the
 * machine's clock for a stored moment.
 */
#include "platform/time/Clock.h"

#include <time.h>

#include <cmath>
#include <limits>
#include <map>
#include <memory>
#include <unordered_map>

#include "platform/base/CallScope.h"
#include "platform/base/Guard.h"

namespace {

struct Entry {
  Tie owner;
  double interval;  // ms
  int left;         // calls still to make; 0 for no end
  int catchUp;
  // Shared, so that a call may stop its own timer and still keeps what it remembers between calls.
  std::shared_ptr<std::function<void()>> call;
};

/// By due time, then by order of starting.
using Key = std::pair<double, Clock::Timer>;

struct State {
  std::map<Key, Entry> queue;
  std::unordered_map<Clock::Timer, double> dueOf;
  Clock::Timer last = 0;
  double origin = 0;
  bool frozen = false;
  double frozenAt = 0;
  // While the clock runs, this is instead what to add to the device's date; `freeze` turns the one
  // into the other.
  double dateOffset = 0;  // epoch ms at moment 0
  std::function<void()> wakeUp;
};

double machineMs() {
  // The monotonic clock stands still while the device sleeps; a timer of two days must not.
  timespec now{};
  clock_gettime(CLOCK_BOOTTIME, &now);
  return now.tv_sec * 1000.0 + now.tv_nsec / 1e6;
}

State& state() {
  static State* clock = [] {
    auto* made = new State;
    made->origin = machineMs();
    return made;
  }();
  return *clock;
}

}  // namespace

double Clock::now() {
  State& clock = state();
  return clock.frozen ? clock.frozenAt : machineMs() - clock.origin;
}

qint64 Clock::epochMs() {
  State& clock = state();
  if (!clock.frozen) {
    return QDateTime::currentMSecsSinceEpoch() + std::llround(clock.dateOffset);
  }
  return std::llround(clock.dateOffset + clock.frozenAt);
}

QDateTime Clock::date() {
  return QDateTime::fromMSecsSinceEpoch(epochMs());
}

Clock::Timer Clock::start(Object* owner, double seconds, int times, int catchUp,
                          std::function<void()> call) {
  State& clock = state();
  double interval = std::isfinite(seconds) && seconds > 0 ? seconds * 1000 : 0;
  if (times != 1 && interval < 1) interval = 1;  // a repeating call must let time go on
  // Read before the new entry goes in, which may itself become the first.
  double before = nextDue();
  double due = now() + interval;
  Timer timer = ++clock.last;
  clock.queue.emplace(Key(due, timer),
                      Entry{Tie(owner, Tie::Holding), interval, times, catchUp,
                            std::make_shared<std::function<void()>>(std::move(call))});
  clock.dueOf[timer] = due;
  if (due < before && clock.wakeUp) clock.wakeUp();
  return timer;
}

void Clock::stop(Timer timer) {
  State& clock = state();
  auto at = clock.dueOf.find(timer);
  if (at == clock.dueOf.end()) return;
  // Out of the queue first, since letting go of the owner may run its destructor.
  auto entry = clock.queue.extract(Key(at->second, timer));
  clock.dueOf.erase(at);
}

bool Clock::isRunning(Timer timer) {
  return state().dueOf.contains(timer);
}

bool Clock::isWaiting(double seconds) {
  double end = now() + seconds * 1000;
  for (const auto& [key, entry] : state().queue) {
    if (key.first > end) return false;
    // This also takes in a repeating timer that has just its last call left.
    if (entry.left == 1) return true;
  }
  return false;
}

bool Clock::runUntil(double moment) {
  State& clock = state();
  Timer newest = clock.last;
  bool fired = false;
  auto at = clock.queue.begin();
  while (at != clock.queue.end() && at->first.first <= moment) {
    if (at->first.second > newest) {
      ++at;  // started by one of these calls: a later turn
      continue;
    }
    auto node = clock.queue.extract(at);
    auto [due, timer] = node.key();
    Entry& entry = node.mapped();
    Ref<Object> owner(entry.owner.owner());
    auto call = entry.call;
    if (owner && entry.left != 1) {
      if (entry.left > 0) --entry.left;
      double next = due + entry.interval;
      double oldest = moment - entry.catchUp * entry.interval;
      // Skips rounds that lie too far back. With due 1000, interval 100, `catchUp` 5 and moment
      // 2000, `next` is 1100 and `oldest` 1500, so `next` becomes 1500 and four rounds are
      // dropped.
      if (next <= oldest) next += std::ceil((oldest - next) / entry.interval) * entry.interval;
      node.key() = Key(next, timer);
      // Back in both maps before the call runs, so that the call can stop its own timer.
      clock.dueOf[timer] = next;
      clock.queue.insert(std::move(node));
    } else {
      clock.dueOf.erase(timer);
    }
    CallScope scope(owner.get());
    if (owner) Guard::run("timer", *call);
    fired = true;
    // The call may have started or stopped timers, so the search begins anew.
    at = clock.queue.begin();
  }
  return fired;
}

double Clock::nextDue() {
  State& clock = state();
  return clock.queue.empty() ? std::numeric_limits<double>::infinity()
                             : clock.queue.begin()->first.first;
}

void Clock::setWakeUp(std::function<void()> wakeUp) {
  state().wakeUp = std::move(wakeUp);
}

void Clock::freeze() {
  State& clock = state();
  if (clock.frozen) return;
  // Has to be read before `frozen` is set, or `now` would give the old `frozenAt`. With no offset
  // yet, moment 400 and epoch 1,000,000 make the offset 999,600, to which `epochMs` adds the 400
  // again.
  double moment = now();
  clock.dateOffset += static_cast<double>(QDateTime::currentMSecsSinceEpoch()) - moment;
  clock.frozen = true;
  clock.frozenAt = moment;
}

bool Clock::isFrozen() {
  return state().frozen;
}

void Clock::moveTo(double moment) {
  State& clock = state();
  if (clock.frozen && moment > clock.frozenAt) clock.frozenAt = moment;
}

void Clock::setDate(const QDateTime& date) {
  // `epochMs` already contains the offset, so adding the difference lands on the wanted date,
  // frozen or not. Timers keep their due moments.
  state().dateOffset += static_cast<double>(date.toMSecsSinceEpoch() - epochMs());
}
