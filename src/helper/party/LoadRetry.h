#pragma once

#include <functional>

#include "platform/base/Value.h"

class LoadingBaseScene;
class SceneEgg;

/// How the loading screens of guests' and party rooms deal with a load that takes too long: twice
/// they begin anew, then the player is told and led away.
///
///     AnyFuture load() override { LoadRetry::leaveAfterLastTry(*this, stopWaiting); … }
///     bool retry() override { stopWaiting(); return LoadRetry::again(make<Loading>(guest)); }
class LoadRetry {
 public:
  LoadRetry() = delete;

  /// Unlike the entries of `TransitSceneUtil`, it keeps the count of tries. Always true.
  static bool again(SceneEgg loading, Value data = {});
  /// To the screen on which a replay began; without one by `goBack`, or else home. `onGiveUp` is
  /// told first, so that a load that still comes opens nothing.
  static void leaveAfterLastTry(LoadingBaseScene& loading, std::function<void()> onGiveUp,
                                std::function<void()> goBack = nullptr);
};
