#include "ui/party/EventLevelComponent.h"

#include "async/Futures.h"
#include "model/guest/PartyEventData.h"
#include "model/guest/PartyEventInfoLocator.h"
#include "ui/party/EventLevelupTask.h"
#include "zel/core/Scene.h"

int EventLevelComponent::getMaxValue(int level) const {
  Ref<PartyEventData> progress = PartyHelper::currentEventData();
  return progress ? progress->getNeedExp(level) : 0;
}

int EventLevelComponent::maxLevel() const {
  Ref<PartyEventInfo> event = PartyEventInfoLocator::targetEventInfo();
  return event ? event->getMaxLevel() : 1;
}

Future<> EventLevelComponent::showLevelupAnime(int level) {
  constexpr double HalfOfTab = 53;
  if (level <= 1) return Futures::success();
  return make<EventLevelupTask>(scene_, level, -HalfOfTab)->start().withoutValue();
}
