/*
 * Feeds the guest's levels to the inherited meter and announces each one reached.
 */
#include "scenes/guest/GuestLevelComponent.h"

#include "model/guest/PartyEventInfo.h"
#include "scenes/guest/GuestLevelupTask.h"
#include "zel/core/Scene.h"

int GuestLevelComponent::maxLevel() const {
  Ref<PartyEventGuestInfo> part = guest_->eventGuestInfo();
  return part ? part->maxLevel : guest_->level;
}

Future<> GuestLevelComponent::showLevelupAnime(int level) {
  // Set first, because maxDataValue measures the meter by this level.
  shownLevel_ = level;
  if (level >= maxLevel()) showMax();
  return make<GuestLevelupTask>(scene_, guest_, level)->start().withoutValue();
}
