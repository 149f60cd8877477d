#pragma once

#include <array>
#include <vector>

#include "zel/core/Actor.h"

/// Gives its actors one step a frame: those of positive priority first, the highest before the
/// others, then those of priority 0 in the order of adding, then the negative ones.
///
/// An actor that is added behind the one whose turn it is steps in the same pass. One that is
/// removed gets no more steps and is gone at the end of the pass. What one actor throws is reported
/// and doesn't keep the others from their steps.
///
/// Adding an actor twice holds it twice, and one removal takes out one of the two.
class ActorManager {
 public:
  /// No step is longer than this, however long the frame took.
  static constexpr double MaxFrameGap = 0.1;

  ActorManager();
  ~ActorManager();
  ActorManager(const ActorManager&) = delete;
  ActorManager& operator=(const ActorManager&) = delete;

  /// Among equals, a new actor goes first, but last when its priority is 0.
  void add(const Ref<Actor>& actor);
  /// The mark to leave belongs to the actor: when several managers hold it, the first one to end a
  /// pass lets it go.
  void remove(Actor* actor);
  bool has(const Actor* actor) const;
  /// Forgets everyone at once and tells nobody.
  void removeAll();

  /// One pass over everyone.
  void update();
  /// The next step counts from now.
  void restartClock();

  /// The first one of that class, or null.
  template <class T>
  Ref<T> find() const {
    for (const Entries& list : lists_) {
      for (const Entry& entry : list) {
        if (auto found = entry.actor.as<T>()) return found;
      }
    }
    return nullptr;
  }
  std::vector<Ref<Actor>> getWithPriority(int priority) const;
  void sleepWithPriority(int priority, double seconds);
  void wakeupWithPriority(int priority);

  /// The number of passes so far, the present one included.
  int frame() const { return frame_; }
  /// Multiplies every step.
  double xFaster = 1;

 private:
  struct Entry {
    Ref<Actor> actor;
    int steppedIn = 0;  // the pass that has stepped it
  };
  using Entries = std::vector<Entry>;

  Entries& listOf(const Actor& actor);
  void step(Actor& actor, double delta);
  void sweep(Entries& list);

  std::array<Entries, 3> lists_;  // positive, zero, negative
  int frame_ = 0;
  double lastFrame_;
};
