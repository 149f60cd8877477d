/*
 * A login stamp is counted in the player's record only once the server has answered, dated by the
 * moment of asking, and the changes it brings are applied after it; collaboration status is merely
 * asked for.
 */
#include "service/CampaignService.h"

#include "model/campaign/Campaign.h"
#include "zel/time/GameClock.h"

CampaignService::Changes CampaignService::stamp(const Ref<LoginCampaign>& loginCampaign) {
  auto store = [loginCampaign, asked = GameClock::now()](const Ref<ChangeValues>& changes) {
    Ref<LoginStamp> stamp = player().getOrCreateLoginStamp(*loginCampaign);
    stamp->date = asked;  // the answer may come on the next day
    ++stamp->days;
    applyChanges(changes);
  };
  return once<Ref<ChangeValues>>("stamp", loginCampaign->id).apply(store);
}

Future<Ref<CollabStatus>> CampaignService::getCollabStatus(const Ref<CollabInfo>& collabInfo) {
  return ask<Ref<CollabStatus>>("getCollabStatus2", collabInfo->id);
}
