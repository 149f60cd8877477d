/*
 * Gathers the player's finished events from two services into one list. getPastEvents() waits for
 * both answers, and collectPastEvents() then reads the data the services hold, not the values of
 * the futures.
 */
#include "scenes/etc/PastEvent.h"

#include "async/Futures.h"
#include "model/Master.h"
#include "model/guest/PartyManager.h"
#include "platform/base/App.h"
#include "scenes/valentine/PastValentineTopScene.h"
#include "service/PartyService.h"
#include "service/Valentine2018Service.h"
#include "zel/time/GameClock.h"

namespace {

std::optional<PastEvent> valentineEvent() {
  // Level 1 with no exp counts as not having taken part; level 1 with 5 exp, or level 2 with none,
  // counts.
  const Ref<V2018>& data = $v2018().data();
  if (!data || (data->level == 1 && data->exp == 0)) return {};
  // One second is taken off, so an end at midnight becomes 23:59:59 of the day before.
  return PastEvent{"バレンタイン2018", $v2018().startDate(), $v2018().endDate().addSecs(-1),
                   &classOf<PastValentineTopScene>(), nullptr};
}

std::vector<PastEvent> collectPastEvents() {
  std::vector<PastEvent> events;
  const Ref<PartyData>& parties = $party().data();
  for (const Ref<PartyEventInfo>& party : Master::partyManager()->partyEvents) {
    if (!party || !parties || !parties->events.contains(party->id)) continue;
    // Inserting at the front turns the master's order round: A, B, C becomes C, B, A.
    events.insert(events.begin(), {party->name, party->startDate, party->endDate, nullptr, party});
  }
  if (auto valentine = valentineEvent(); valentine && valentine->isOutOfDate()) {
    events.push_back(*valentine);
  }
  return events;
}

}  // namespace

Future<std::vector<PastEvent>> PastEvent::getPastEvents() {
  // Both are asked for at once; the player hears of one failure, not of a list of them.
  auto parties = $party().getData();
  auto valentine = $v2018().init(false);
  return parties.chain(app(), [valentine] { return valentine; }).chain(app(), [] {
    return collectPastEvents();
  });
}

bool PastEvent::isOutOfDate() const {
  return endDate < GameClock::now();
}
