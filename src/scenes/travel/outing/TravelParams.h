#pragma once

#include <array>

#include "model/player/UserData.h"
#include "platform/clip/Loader.h"
#include "platform/display/Bitmap.h"
#include "script/Script.h"

/// What the loading of an outing hands to its screen.
class TravelParams : public Object {
 public:
  Ref<TravelInfo> travel;
  /// In the order of the outing's record; the spare creature where that names nobody.
  std::array<Ref<UserData>, 2> members;
  std::array<Ref<Loader>, 3> clothes;  // the player's, then theirs
  Ref<Bitmap> bg;
  Ref<Script> script;  // null for the choice of souvenirs, or when it stays broken

  // The furniture of a party room; null anywhere else.
  Ref<Loader> table, obj;
  Ref<Bitmap> smallObjBehind, smallObjFront;

  std::function<void()> returnCallback;  // of an outing that is looked back on
};
