/*
 * Keeps actors in three lists by the sign of their priority and walks them in that order in
 * update(). A removal is only a mark on the actor: step() makes no call to marked ones, and
 * sweep() takes them out after the walk. The actor's entries_ and removals_ must change along with
 * the lists.
 */
#include "zel/core/ActorManager.h"

#include <algorithm>

#include "platform/base/Guard.h"
#include "platform/time/Clock.h"

ActorManager::ActorManager() : lastFrame_(Clock::now()) {}

ActorManager::~ActorManager() {
  removeAll();
}

ActorManager::Entries& ActorManager::listOf(const Actor& actor) {
  return lists_[actor.priority() > 0 ? 0 : actor.priority() == 0 ? 1 : 2];
}

void ActorManager::add(const Ref<Actor>& actor) {
  Entries& list = listOf(*actor);
  auto at = list.end();
  if (actor->priority() != 0) {
    // A 5 added to 7, 5, 3 lands before the old 5, the first entry that isn't higher.
    at = std::find_if(list.begin(), list.end(), [&](const Entry& entry) {
      return entry.actor->priority() <= actor->priority();
    });
  }
  list.insert(at, Entry{actor});
  ++actor->entries_;
  actor->sigAddedToManager.dispatch();
}

void ActorManager::remove(Actor* actor) {
  if (!actor) return;
  // Nobody would take the mark off an actor that no manager holds, and it would cost it its next
  // stay.
  if (actor->removals_ < actor->entries_) ++actor->removals_;
  actor->sigRemovedFromManager.dispatch();
}

bool ActorManager::has(const Actor* actor) const {
  if (!actor) return false;
  const Entries& list = const_cast<ActorManager*>(this)->listOf(*actor);
  return std::any_of(list.begin(), list.end(),
                     [&](const Entry& entry) { return entry.actor == actor; });
}

void ActorManager::removeAll() {
  for (Entries& list : lists_) {
    // The list is empty before its actors are let go of, since their end may lead back here.
    Entries gone = std::exchange(list, {});
    for (const Entry& entry : gone) {
      Actor& actor = *entry.actor;
      // Marks may not outnumber the remaining entries, or the actor's next stay would start with
      // one.
      actor.removals_ = std::min(actor.removals_, --actor.entries_);
    }
  }
}

void ActorManager::restartClock() {
  lastFrame_ = Clock::now();
}

void ActorManager::update() {
  double now = Clock::now();
  // The cap comes before the factor: a gap of 250 ms at xFaster 2 gives 0.1 * 2 = 0.2 s.
  double delta = std::min((now - lastFrame_) / 1000, MaxFrameGap) * xFaster;
  int pass = ++frame_;
  for (Entries& list : lists_) {
    // The steps may add to the list that is walked here, or empty it.
    for (size_t i = 0; i < list.size(); ++i) {
      // An actor added further ahead pushes the one just stepped to the next index, where this
      // stamp saves it from a second step.
      if (list[i].steppedIn == pass) continue;
      list[i].steppedIn = pass;
      // Held here because the step may empty the list and with it the last other hold.
      Ref<Actor> actor = list[i].actor;
      step(*actor, delta);
    }
  }
  for (Entries& list : lists_) sweep(list);
  lastFrame_ = now;
}

void ActorManager::step(Actor& actor, double delta) {
  actor.updateTime_ += delta;
  if (actor.willRemoved()) return;
  // Unset is not a number, so both comparisons fail and the actor neither expires nor sleeps. Life
  // is checked before it is counted down: with 0.05 s left and steps of 0.1 s, it still steps once
  // and expires in the next pass.
  if (actor.life_ <= 0) {
    Guard::run("frame", [&] {
      remove(&actor);
      actor.onExpired();
    });
  } else if (actor.sleepTime_ > 0) {
    actor.sleepTime_ -= delta;
  } else {
    Guard::run("frame", [&] { actor.update(delta); });
  }
  actor.age_ += delta;
  actor.life_ -= delta;
}

void ActorManager::sweep(Entries& list) {
  auto marked = [](const Entry& entry) { return entry.actor->willRemoved(); };
  auto at = std::find_if(list.begin(), list.end(), marked);
  if (at == list.end()) return;
  Entries gone, staying;  // both are let go of after the walk, since an actor's end may reach here
  for (Entry& entry : list) {
    // Asked anew for each entry, as the count falls during the walk: of an actor held twice and
    // removed once, the first entry goes and the second stays.
    bool leaves = marked(entry);
    if (leaves) {
      --entry.actor->removals_;
      --entry.actor->entries_;
    }
    (leaves ? gone : staying).push_back(std::move(entry));
  }
  list.swap(staying);
}

std::vector<Ref<Actor>> ActorManager::getWithPriority(int priority) const {
  std::vector<Ref<Actor>> found;
  for (const Entries& list : lists_) {
    for (const Entry& entry : list) {
      if (entry.actor->priority() == priority) found.push_back(entry.actor);
    }
  }
  return found;
}

void ActorManager::sleepWithPriority(int priority, double seconds) {
  for (const Ref<Actor>& actor : getWithPriority(priority)) actor->sleep(seconds);
}

void ActorManager::wakeupWithPriority(int priority) {
  for (const Ref<Actor>& actor : getWithPriority(priority)) actor->wakeup();
}
