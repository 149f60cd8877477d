#pragma once

#include "scenes/select/CommonShowItemScene.h"

class RoomLayout;

/// All that makes up the visited room, whose owner stands in the `OwnerDataLocator`: what his
/// creature wears, the furniture and the music, and each kind of decoration once.
class FriendItemScene : public CommonShowItemScene {
 public:
  /// The layout with which the room was loaded; none in an ordinary visit.
  explicit FriendItemScene(const Ref<RoomLayout>& roomLayout = nullptr);
};
