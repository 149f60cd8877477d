#include "service/CampaignService.h"

#include "model/campaign/Campaign.h"
#include "zel/time/GameClock.h"

CampaignService::Changes CampaignService::stamp(const Ref<LoginCampaign>& loginCampaign) {
  return call<Ref<ChangeValues>>("stamp", loginCampaign->id)
      .apply([loginCampaign](const Ref<ChangeValues>& changes) {
        Ref<LoginStamp> stamp = player().getOrCreateLoginStamp(*loginCampaign);
        stamp->date = GameClock::now();
        ++stamp->days;
        applyChanges(changes);
      });
}

Future<Ref<CollabStatus>> CampaignService::getCollabStatus(const Ref<CollabInfo>& collabInfo) {
  return ask<Ref<CollabStatus>>("getCollabStatus2", collabInfo->id);
}
