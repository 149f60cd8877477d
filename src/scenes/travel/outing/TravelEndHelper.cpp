/*
 * Keeps a listener on the outing's end that belongs to EndNotice and not to a scene, so it
 * outlives the scene that added it.
 */
#include "scenes/travel/outing/TravelEndHelper.h"

#include "helper/companion/EndNotice.h"
#include "scenes/travel/gift/ChoiceGiftScene.h"
#include "service/activity/TravelService.h"
#include "zel/core/Director.h"

void TravelEndHelper::addTravelEndFunction() {
  // Keeps a second call from doubling the notice.
  removeTravelEndFunction();
  $travel().sigEndTravel.add(EndNotice::get(), [](const Travel& travel) {
    if (Director::runningScene().as<ChoiceGiftScene>()) return;
    EndNotice::tell(travel.endDate, "おでかけが終了しました", 6);
  });
}

void TravelEndHelper::removeTravelEndFunction() {
  $travel().sigEndTravel.removeOwner(EndNotice::get());
}
