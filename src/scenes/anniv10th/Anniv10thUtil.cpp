/*
 * Tells whether the game's clock lies between 19 February 2025, 5:00, and 2 March, 23:59, and
 * starts the page's loads without waiting for them.
 */
#include "scenes/anniv10th/Anniv10thUtil.h"

#include "scenes/anniv10th/Anniv10thRoomImageLoader.h"
#include "scenes/anniv10th/Anniv10thSoundLoader.h"
#include "zel/time/GameClock.h"
#include "zel/util/DateUtil.h"

bool Anniv10thUtil::isDuring() {
  return DateUtil::isDuring({{2025, 2, 19}, {5, 0}}, {{2025, 3, 2}, {23, 59}}, GameClock::now());
}

void Anniv10thUtil::preload() {
  Anniv10thRoomImageLoader::loadImages();
  Anniv10thSoundLoader::load();
}
