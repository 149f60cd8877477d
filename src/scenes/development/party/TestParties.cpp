/*
 * Makes sure that a target event is set and its party data loaded, or fails if there is no event
 * at all.
 */
#include "scenes/development/party/TestParties.h"

#include "async/Futures.h"
#include "helper/party/PartyHelper.h"
#include "model/Master.h"
#include "model/guest/PartyEventInfoLocator.h"
#include "model/guest/PartyManager.h"
#include "util/waiting/HandleFutureUtil.h"

Future<> TestParties::load() {
  const auto& events = Master::partyManager()->partyEvents;
  // A target that is already set is kept; otherwise the last event in the list becomes it.
  if (!PartyEventInfoLocator::targetEventInfo() && !events.empty())
    PartyEventInfoLocator::setTargetEventInfo(events.back());
  return HandleFutureUtil::syncNormal(
      PartyEventInfoLocator::targetEventInfo()
          ? PartyHelper::loadPartyDataIfNeed().withoutValue()
          : Futures::error(Error("パーティーイベントがありません。")));
}
