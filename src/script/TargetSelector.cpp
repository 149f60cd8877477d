/*
 * Looks its characters up anew at each call and holds the scene by a weak link alone, so a script
 * may outlive its scene: then every lookup gives null.
 */
#include "script/TargetSelector.h"

#include "scenes/room/CharaRoomScene.h"
#include "scenes/room/RoomContainerBase.h"

TargetSelector::TargetSelector(ScriptExecutable* host) : scene_(dynamic_cast<Scene*>(host)) {
  // The host must be a Scene as well, which only the cast at run time can tell.
  if (!scene_) throw std::logic_error("scripts play in scenes alone");
}

Ref<Chara> TargetSelector::getTarget(int id) const {
  Ref<ScriptExecutable> host = scriptExecutableScene();
  if (!host) return nullptr;
  Ref<RoomContainerBase> room = host->roomContainer();
  // Without a room the added characters are null, while id 0 still finds the creature.
  Ref<Chara> chara = id == 0 ? host->pomul() : room ? room->getAdditionalChara(id) : nullptr;
  return chara && chara->mc ? chara : nullptr;  // one that was disposed of has no clip
}

Ref<Scene> TargetSelector::scene() const {
  return scene_.lock();
}

Ref<ScriptExecutable> TargetSelector::scriptExecutableScene() const {
  return scene().as<ScriptExecutable>();
}

Ref<CharaRoomScene> TargetSelector::charaRoomScene() const {
  return scene().as<CharaRoomScene>();
}
