/*
 * Lists the outings of the master data by name. A tap plays one and hands along a callback that
 * puts up a fresh list afterwards.
 */
#include "scenes/development/scripts/ChoiceTravelScene.h"

#include "model/Master.h"
#include "model/activity/Travel.h"
#include "service/LoaderService.h"
#include "ui/GlobalTab.h"
#include "util/TransitSceneUtil.h"
#include "zel/core/Director.h"

void ChoiceTravelScene::fillLists() {
  if (LoaderService::isTravelTestMode) GlobalTab::instance().forceHide();  // no game lies behind it
  // Captures nothing, so it doesn't need this list to exist still when it is called.
  auto comeBack = [] { Director::replaceScene(make<ChoiceTravelScene>()); };
  Rows rows;
  for (const Ref<TravelInfo>& travel : Master::getAllTravelInfos()) {
    rows.push_back({travel->name, [=] {
                      TransitSceneUtil::transitMemoryTravelScene(travel, comeBack, nullptr);
                    }});
  }
  fill(0, rows);
}
