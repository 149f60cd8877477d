/*
 * Writes the new level into the effect and starts the celebration. It has no `afterEffect` of its
 * own, so the inherited one closes it.
 */
#include "task/levelup/TravelLevelupTask.h"

#include "platform/art/Art.h"
#include "platform/text/Text.h"

TravelLevelupTask::TravelLevelupTask(Scene& scene, int level, double offsetX)
    : LevelupTask(scene, "おでかけレベルがアップしました"), level_(level), offsetX_(offsetX) {}

void TravelLevelupTask::run(const Value&) {
  auto effect = Art::make("ui/level/effect_travel_level_up.svg");
  effect->find<Text>("tfLevel")->setText("Lv " + QString::number(level_));
  celebrate(effect, -12 + offsetX_);
}
