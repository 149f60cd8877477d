/*
 * Starts the celebration with the valentine effect; an offset of -53 gives -65.
 */
#include "scenes/valentine/level/ValentineLevelupTask.h"

#include "platform/art/Art.h"

void ValentineLevelupTask::run(const Value&) {
  celebrate(Art::make("valentine/effect_valentine_level_up.svg"), -12 + offsetX_);
}
