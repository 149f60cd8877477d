#include "scenes/travel/outing/TravelEndHelper.h"

#include "scenes/travel/gift/ChoiceGiftScene.h"
#include "service/activity/TravelService.h"
#include "ui/parts/Toast.h"
#include "zel/core/Director.h"
#include "zel/sound/SeAssets.h"
#include "zel/sound/XSoundManager.h"
#include "zel/time/GameClock.h"

TravelEndHelper* TravelEndHelper::listener() {
  static auto* one = new Ref<TravelEndHelper>(make<TravelEndHelper>());
  return one->get();
}

void TravelEndHelper::addTravelEndFunction() {
  removeTravelEndFunction();
  $travel().sigEndTravel.add(listener(), &TravelEndHelper::announce);
}

void TravelEndHelper::removeTravelEndFunction() {
  $travel().sigEndTravel.removeOwner(listener());
}

void TravelEndHelper::announce(const Travel& travel) {
  bool isNews = travel.endDate.msecsTo(GameClock::now()) < 60'000;
  if (!isNews || Director::runningScene().as<ChoiceGiftScene>()) return;
  Toast::show("おでかけが終了しました", 6);
  XSoundManager::playSe(SeAssets::getXSound("sys_exp"));
}
