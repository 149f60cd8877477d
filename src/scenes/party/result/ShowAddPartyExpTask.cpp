/*
 * Opens the window of gained experience, runs its meter from the old state to the new one, and
 * closes it at a tap or after 3 seconds. Nothing opens if isDue says no, and the task then
 * completes at once.
 */
#include "scenes/party/result/ShowAddPartyExpTask.h"

#include "async/Futures.h"
#include "model/Master.h"
#include "model/guest/PartyManager.h"
#include "scenes/party/result/EventLevelWindow.h"
#include "service/PartyService.h"
#include "service/Services.h"
#include "zel/core/Scene.h"
#include "zel/display/Layouter.h"
#include "zel/ui/touch/TouchGuard.h"
#include "zel/ui/touch/TouchManager.h"

bool ShowAddPartyExpTask::isDue() const {
  Ref<PartyEventInfo> event = Master::partyManager()->getCurrentEventInfo();
  // The level before the party counts, so a player who has just reached the top still sees his
  // rise.
  return event && changeValues_ && changeValues_->partyEventExp.add > 0 &&
         changeValues_->partyEventLevel.prev < event->getMaxLevel();
}

void ShowAddPartyExpTask::run(const Value&) {
  if (!isDue()) return complete();
  EventLevelWindow* window = $(make<EventLevelWindow>()).pos(146, 130).addTo(scene_).get();
  window->fill(*scene_, *changeValues_, guests_, satisfied_);

  const ChangeValue &exp = changeValues_->partyEventExp, &level = changeValues_->partyEventLevel;
  Ref<PartyEventData> progress = $party().currentEventData();
  // Without a change of level both ends are the present level, or 1 if there is no progress yet. A
  // change from 0 to 1 also runs from 1 to 1, in step with the start that the window's fill has
  // set.
  int from = progress ? progress->level : 1, to = from;
  if (level.isChanged()) {
    from = level.current >= 2 ? level.prev : 1;
    to = level.current;
  }
  window->levelComponent->addWithLevelupAnime({from, to, exp.prev, exp.current, exp.add})
      .then(this, [this, window] { closeSoon(window); });
}

void ShowAddPartyExpTask::closeSoon(EventLevelWindow* window) {
  // The window owns both callbacks, so the first one ends the other.
  auto close = [this, window] {
    // The Ref keeps the window alive through its removal. It is disposed of last because it owns
    // the callback that is running.
    Ref<Node> gone(window);
    gone->removeFromParent();
    complete();
    gone->dispose();
  };
  TouchGuard::of(this).enableStageTouchSignal(true);
  TouchManager::sigUp.add(window, close);
  Futures::delayed(3).then(window, close);
}
