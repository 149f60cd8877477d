#pragma once

#include "model/campaign/Campaign.h"

/// Everything that the game offers for a limited time. Where several of a kind are on at once, the
/// first of the table counts.
class CampaignManager : public Object {
 public:
  std::vector<Ref<Campaign>> campaignList;
  std::vector<Ref<SkyflagCampaign>> skyflagCampaigns;
  std::vector<Ref<VideoRewardCampaign>> videoRewardCampaigns;
  std::vector<Ref<StrokeMileCampaign>> strokeMileCampaigns;
  std::vector<Ref<CollabInfo>> collabList;
  std::vector<Ref<LoginCampaign>> loginCampaigns;
  std::vector<Ref<ComebackCampaign>> comebackCampaigns;
  std::vector<Ref<RoomContest>> roomContests;
  Duration campaignInterval;  // when free outings are offered
  std::vector<Duration> levelupCampaigns;
  int version = 0;
  FIELDS(campaignList, skyflagCampaigns, videoRewardCampaigns, strokeMileCampaigns, collabList,
         loginCampaigns, comebackCampaigns, roomContests, campaignInterval, levelupCampaigns,
         version)

  // What is on now for the player; null when nothing is.
  Ref<Campaign> getCurrentCampaign() const;
  std::vector<Ref<LoginCampaign>> getCurrentLoginCampaigns() const;
  std::vector<Ref<SkyflagCampaign>> getCurrentSkyflagCampaigns() const;
  Ref<CollabInfo> getCurentCollabInfo() const;
  Ref<RoomContest> getCurrentRoomContest() const;
  Ref<VideoRewardCampaign> currentVideoRewardCampaign() const;
  Ref<StrokeMileCampaign> currentStrokeMileCampaign() const;  // from level 9 on
  Ref<ComebackCampaign> currentComebackCampaign() const;
  bool isLevelupCampaign() const;

  Ref<CollabInfo> getCollabInfoById(int id) const;
  Ref<LoginCampaign> getLoginCampaign(int id) const;
};
