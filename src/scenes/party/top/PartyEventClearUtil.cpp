/*
 * Compares what is complete in the event with the flags already noted, picks at most one
 * congratulation and starts its task. `announce` asks `getTaskClass`, which gathers the state and
 * leaves the choice to `dueTask`, a function of its arguments alone.
 */
#include "scenes/party/top/PartyEventClearUtil.h"

#include "async/Futures.h"
#include "helper/party/PartyEventUtil.h"
#include "helper/party/PartyHelper.h"
#include "scenes/party/top/CompletionTasks.h"
#include "service/PartyService.h"
#include "service/Services.h"

Future<> PartyEventClearUtil::announce() {
  const ClassInfo* task = getTaskClass();
  return task ? task->create().as<FutureTask>()->start().withoutValue() : Futures::success();
}

const ClassInfo* PartyEventClearUtil::getTaskClass() {
  Ref<PartyEventData> noted = $party().currentEventData();
  if (!PartyHelper::currentEventData() || !noted) return nullptr;
  return dueTask({.guests = PartyEventUtil::doneCompleteGuest(),
                  .items = PartyEventUtil::doneCompleteItem(),
                  .certs = PartyEventUtil::doneCompleteCerts()},
                 noted->flags);
}

const ClassInfo* PartyEventClearUtil::dueTask(Completion done, const BitSet& told) {
  // Holds when exactly one half is complete. With guests done, items open and no flag set, the
  // guests' task is due; if both are complete before either was told, this step is skipped for the
  // one below.
  if (done.guests != done.items && !told.get(PartyEventData::ToldOneComplete)) {
    return done.guests ? &classOf<ShowCompleteGuestTask>() : &classOf<ShowCompleteItemTask>();
  }
  if (done.guests && done.items && !told.get(PartyEventData::ToldCleared))
    return &classOf<ShowEventClearTask>();
  if (done.certs && !told.get(PartyEventData::ToldAllCerts))
    return &classOf<ShowCompleteFullTask>();
  return nullptr;
}
