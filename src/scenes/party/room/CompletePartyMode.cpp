/*
 * Remembers how satisfied the guests were, sends the chosen presents to the server, keeps its
 * answer for the script of the return and goes home.
 */
#include "scenes/party/room/CompletePartyMode.h"

#include "async/Futures.h"
#include "platform/base/App.h"
#include "scenes/party/room/ChoicedPartyReward.h"
#include "script/scripts/PartyScripts.h"
#include "service/PartyService.h"
#include "service/Services.h"
#include "util/TransitSceneUtil.h"
#include "util/waiting/HandleFutureUtil.h"

void CompletePartyMode::enterMode() {
  PartyHelper::PartyGuests guests = PartyHelper::getPartyGuests();
  // Places without a guest get 0, so that no value from an earlier party stays behind.
  auto& satisfied = *PartyScripts::lastSatisfied;
  for (size_t i = 0; i < satisfied.size(); ++i)
    satisfied[i] = i < guests.size() ? guests[i]->satisfied : 0;

  const ChoicedPartyReward& choice = ChoicedPartyReward::instance();
  Future<> returned = $party()
                          .completeParty(choice.viewerItemIndex, choice.memberItemIndex.at(0),
                                         choice.memberItemIndex.at(1))
                          .chain(app(), [](const Ref<PartyResult>& result) {
                            *PartyScripts::needRunReturnScript = true;
                            // Flag and result are set before the short delay ends the chain, so
                            // both are in place when the way home begins.
                            PartyScripts::lastPartyResult() = result;
                            return Futures::delayed(0.1);
                          });
  HandleFutureUtil::syncWithTransitErrorScene(returned).then(
      room().get(), [] { TransitSceneUtil::transitHome(); });
}
