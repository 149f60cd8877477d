/*
 * Overwrites the player's settings and saves them, so silence and constant animation outlast this
 * run.
 */
#include "model/DebugConfig.h"

#include "model/ClientConfig.h"

void DebugConfig::initForItemDevelopment() {
  auto& config = ClientConfig::instance();
  config.animation = ClientConfig::ANIMATION_ALLWAYS_ON;
  config.enableBgm = config.enableSe = false;
  config.save();
  resourceDevelopment = true;
}
