/*
 * Answers what depends on the viewing player or on the game clock, from settings that are
 * otherwise plain data.
 */
#include "model/Versions.h"

#include "model/player/UserData.h"
#include "zel/time/GameClock.h"

int Versions::expandMaxMaterialNumCost() const {
  return UserData::viewer()->maxMaterialNum < 100 ? 100 : expandMaxMaterialNumCost_;
}

Ref<UIInfo> Versions::currentUIInfo() const {
  QDateTime now = GameClock::now();
  // Where seasons overlap, the one that stands first in the list wins.
  for (const Ref<UIInfo>& info : uiInfoList) {
    if (info->isDuring(now)) return info;
  }
  return nullptr;
}
