#pragma once

#include "task/FutureTask.h"

class Container;
class Loader;

/// The creature is given a badge, over a dark pane, while the call for it is under way. Nothing can
/// be touched meanwhile. It always waits for a call that was sent, and fails with what the player
/// is to be told.
class BadgeShowTask : public FutureTask {
 public:
  /// The friend badge's call is sent once the creature stands.
  static Ref<BadgeShowTask> ofFriendBadge(Container* scene);
  static Ref<BadgeShowTask> ofPetitBadge(Container* scene, AnyFuture sentCall);

  static AnyFuture useBadge(int itemId, bool noConsume = false);

  BadgeShowTask(Container* scene, bool isPetit, AnyFuture sentCall);
  ~BadgeShowTask() override;

  Signal<> sigUsed;  // the call has succeeded

 protected:
  void run(const Value&) override;

 private:
  Future<> playEffect(const Ref<Loader>& clothes);
  void awaitCall();
  void finishStep(std::optional<Error> error);

  Container* scene_;
  bool isPetit_;
  AnyFuture call_;
  Container* stage_ = nullptr;  // the task ends with it
  int openSteps_ = 0;
  std::optional<Error> error_;
};
