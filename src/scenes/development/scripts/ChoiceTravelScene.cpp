#include "scenes/development/scripts/ChoiceTravelScene.h"

#include "model/Master.h"
#include "model/activity/Travel.h"
#include "util/TransitSceneUtil.h"
#include "zel/core/Director.h"

void ChoiceTravelScene::fillLists() {
  auto comeBack = [] { Director::replaceScene(make<ChoiceTravelScene>()); };
  Rows rows;
  for (const Ref<TravelInfo>& travel : Master::getAllTravelInfos()) {
    rows.push_back({travel->name, [=] {
                      TransitSceneUtil::transitMemoryTravelScene(travel, comeBack, nullptr);
                    }});
  }
  fill(0, rows);
}
