#pragma once

#include "zel/core/Scene.h"
#include "zel/sound/XSoundManager.h"

/// Before a screen with music of its own covers this one: what plays now plays again afterwards.
inline void resumeMusicOnReturn(Scene& scene) {
  scene.sigSceneActive.addOnce(
      &scene, [music = XSoundManager::currentBgm()] { XSoundManager::playBgm(music); });
}
