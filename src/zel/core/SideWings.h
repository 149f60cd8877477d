#pragma once

#include <array>

#include "platform/display/Container.h"

/// What fills the margins beside scenes that don't draw there: blurred, darkened pictures of the
/// last scene that did, or black bars where the margins are too small for that. There is one for
/// each side, and a short one for each side of scenes that stand in the middle.
class SideWings {
 public:
  void capture();
  void show();
  void showShort();
  void hide(bool forced);
  /// The screen has another shape. The pictures stretch, and where there is none, one is taken of
  /// the scene in front. Nothing shows until it is shown again.
  void fitScreen();

 private:
  enum Side { Left, Right, LeftShort, RightShort };
  using Four = std::array<Ref<Node>, 4>;

  static void put(const Ref<Node>& wing);
  static void takeOff(const Ref<Node>& wing);
  Four& inUse();

  Four pictures_, bars_;  // null until they are first taken
  bool captured_ = false;
};
