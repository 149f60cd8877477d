/*
 * Turns each finished event into a dated row whose action opens that event's page.
 */
#include "scenes/etc/PastEventListScene.h"

#include "model/guest/PartyEventInfo.h"
#include "util/DisplayStringUtil.h"
#include "util/TransitSceneUtil.h"
#include "zel/core/Director.h"

PastEventListScene::PastEventListScene(std::vector<PastEvent> events)
    : MenuListScene("終了したイベント", Look::Dates), events_(std::move(events)) {}
PastEventListScene::~PastEventListScene() = default;

std::vector<MenuListScene::Row> PastEventListScene::rows() {
  std::vector<Row> rows;
  for (const PastEvent& event : events_) {
    // The event is copied into the action, which runs long after the loop.
    auto open = [event] {
      // An event without party info must have a topPageClass, as it is dereferenced here.
      event.isPartyEvent() ? TransitSceneUtil::transitPastPartyTopScene(event.info)
                           : Director::pushScene(*event.topPageClass);
    };
    rows.push_back({event.name, open, DisplayStringUtil::during(event.startDate, event.endDate)});
  }
  return rows;
}
