// The entries of `TransitSceneUtil` that lead to the outings' screens.

#include "model/DebugConfig.h"
#include "model/player/UserData.h"
#include "scenes/travel/airport/AirportLoadingScene.h"
#include "scenes/travel/gift/ChoiceGiftLoadingScene.h"
#include "scenes/travel/outing/TravelLoadingScene.h"
#include "util/Development.h"
#include "util/TransitSceneUtil.h"
#include "zel/core/Director.h"

void TransitSceneUtil::transitAirportScene() {
  // As in the entries below, the loading scene takes over here, not the destination itself.
  replaceByLoading(make<AirportLoadingScene>());
}

void TransitSceneUtil::transitTravelScene() {
  // In rapid play no outing screen is loaded at all: the end date of the outing goes to skipPast,
  // and the return comes before a loading scene is made.
  if (DebugConfig::rapidPlay()) {
    return Development::current()->skipPast(UserData::viewer()->travel.endDate, 10);
  }
  replaceByLoading(make<TravelLoadingScene>());
}

void TransitSceneUtil::transitChoiceGiftScene() {
  replaceByLoading(make<ChoiceGiftLoadingScene>());
}

void TransitSceneUtil::transitMemoryTravelScene(const Ref<TravelInfo>& travel,
                                                ReturnCallback returnCallback,
                                                const Ref<V2018GuestInfo>& guest) {
  // The guest comes first here, though this function takes the travel first. The callback is
  // moved, as this is its last use.
  replaceByLoading(make<MemoryTravelLoadingScene>(guest, travel, std::move(returnCallback)));
}
