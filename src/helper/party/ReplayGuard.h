#pragma once

#include <vector>

#include "platform/base/Object.h"

class Script;

/// Looking back on a talk or a visit. The screens are set aside meanwhile, and a switch tells the
/// scripts that nothing counts again. Both come back whatever happens:
///
///     ReplayGuard::begin(runFromMemoryScene, {&classOf<Loading>(), &classOf<Room>()});
///     TransitSceneUtil::transitGuestCharaRoomScene(guest, false, ReplayGuard::finish);
///
/// A replay is abandoned by itself when a screen that isn't its own replaces all others (the
/// navigation bar, the error screen), and when the game starts anew. There is one at a time.
class ReplayGuard : public Object {
 public:
  using Screens = std::vector<const ClassInfo*>;

  /// `screens` are those in which it plays, with their loading screens.
  static void begin(bool& runFromMemoryScene, Screens screens);
  /// Fetches a talk anew under the busy screen and plays it at home, as a replay that ends with
  /// it. When it doesn't come, a toast says so and the player stays where he is.
  static void playAtHome(bool& runFromMemoryScene, const Future<Ref<Script>>& talk);
  static bool isRunning();

  // Both do nothing without a replay.
  /// Back to the screen on which it began.
  static void finish();
  /// The player stays where he is, and what was set aside is given up.
  static void abandon();

  ReplayGuard(bool& flag, Screens screens) : flag_(flag), screens_(std::move(screens)) {}

 private:
  static Ref<ReplayGuard>& running();
  static bool stop();
  void enterHome(const Ref<Script>& talk);
  void onSceneChanged();

  bool& flag_;
  Screens screens_;
  Ref<Object> origin_;  // the lowest of the screens that were set aside
  Ref<Script> talk_;
};
