#include "service/CampaignService.h"

#include "model/campaign/Campaign.h"
#include "zel/time/GameClock.h"

CampaignService::Changes CampaignService::stamp(const Ref<LoginCampaign>& loginCampaign) {
  auto days = [loginCampaign] {
    auto stamp = player().getOrNullLoginStamp(*loginCampaign);
    return stamp ? stamp->days : 0;
  };
  return call<Ref<ChangeValues>>("stamp", loginCampaign->id)
      .apply([=, before = days(), asked = GameClock::now()](const Ref<ChangeValues>& changes) {
        Ref<LoginStamp> stamp = player().getOrCreateLoginStamp(*loginCampaign);
        stamp->date = asked;  // the answer may come on the next day
        stamp->days = before + 1;
        applyChanges(changes);
      })
      .orElse([days, before = days()](const Error& error) -> Result<Ref<ChangeValues>> {
        Ref<ChangeValues> found = changesFound(error);
        if (found && days() > before) return found;
        return error;
      });
}

Future<Ref<CollabStatus>> CampaignService::getCollabStatus(const Ref<CollabInfo>& collabInfo) {
  return ask<Ref<CollabStatus>>("getCollabStatus2", collabInfo->id);
}
