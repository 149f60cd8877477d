#include "service/CampaignService.h"

#include "model/campaign/Campaign.h"
#include "zel/time/GameClock.h"

CampaignService::Changes CampaignService::stamp(const Ref<LoginCampaign>& loginCampaign) {
  auto days = [loginCampaign] {
    auto stamp = player().getOrNullLoginStamp(*loginCampaign);
    return stamp ? stamp->days : 0;
  };
  auto isStamped = [days, before = days()](const ChangeValues&) { return days() > before; };
  auto store = [=, before = days(), asked = GameClock::now()](const Ref<ChangeValues>& changes) {
    Ref<LoginStamp> stamp = player().getOrCreateLoginStamp(*loginCampaign);
    stamp->date = asked;  // the answer may come on the next day
    stamp->days = before + 1;
    applyChanges(changes);
  };
  return once(isStamped, make<JsonRpcRequest>("stamp", loginCampaign->id), store);
}

Future<Ref<CollabStatus>> CampaignService::getCollabStatus(const Ref<CollabInfo>& collabInfo) {
  return ask<Ref<CollabStatus>>("getCollabStatus2", collabInfo->id);
}
