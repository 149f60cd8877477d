#pragma once

#include <optional>

#include "model/player/Equipments.h"
#include "scenes/room/deco/FrontLayer.h"

class DecoItemSpriteContainer;
class Loader;
class RoomLayout;
class Script;
class UserData;

/// What a loading screen hands to a room, as that scene's `data`:
///
///     Director::replaceScene(classOf<MyRoomScene>(), params);
///     auto params = data.toObject<RoomParams>();  // in the room
///
/// From then on the pictures and clips are the room's. Each may be null but the background.
class RoomParams : public Object {
 public:
  Ref<Bitmap> wallAndFloor;    // with all that hangs, and all that stands behind the object
  Ref<Loader> obj;             // live, as the table and the creature are
  Ref<Bitmap> smallObjBehind;  // between the object and the table
  Ref<Loader> table;
  FrontLayer front;
  Ref<Loader> clothes;

  std::vector<Ref<Script>> script;  // to be played on arriving
  Ref<UserData> userData;           // the owner's; a guest has none

  // How a visitor has come.
  bool fromNadeMawari = false;  // on the stroke round
  bool fromRecruit = false;     // from the board on which players look for friends
  Ref<RoomLayout> roomLayout;   // a saved one that he is shown in place of the room

  /// The editor gets its decorations live, in place of the baked ones.
  struct Editable {
    Ref<DecoItemSpriteContainer> overWall, ceiling, smallObjBehindObj, smallObjBehind,
        smallObjFront;
  };
  Editable editable;
  /// Those of a saved layout that is being restored, or those that a visitor is shown.
  std::optional<Equipments> equipments;
};
