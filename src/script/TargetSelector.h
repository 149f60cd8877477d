#pragma once

#include "script/ScriptExecutable.h"

class CharaRoomScene;
class Scene;

/// Knows whom a script addresses: 0 is the scene's creature, and any other id one of the characters
/// that were added to its room.
class TargetSelector : public Object {
 public:
  explicit TargetSelector(ScriptExecutable* host);

  int currentId = 0;

  // Each is null when there is no such character.
  Ref<Chara> target() const { return getTarget(currentId); }
  Ref<Chara> getTarget(int id) const;
  Ref<Chara> pomul() const { return getTarget(0); }

  // The host; null once it has gone.
  Ref<Scene> scene() const;
  Ref<ScriptExecutable> scriptExecutableScene() const;
  /// Also null when the host is no room.
  Ref<CharaRoomScene> charaRoomScene() const;

 private:
  WeakRef<Scene> scene_;
};
