/*
 * Ties the record types of campaigns to the names that ObjectStore knows them by. Each call hands
 * over one type and its full alias, made of the folder and a name written out here. The folder
 * goes in front as it is, so it has to bring its own separator at the end. Renaming a class leaves
 * its alias alone.
 */
#include "model/aliases/RecordAliases.h"
#include "model/campaign/CampaignManager.h"
#include "platform/files/ObjectStore.h"

void RecordAliases::registerCampaigns(const QString& folder) {
  ObjectStore::registerAlias<Campaign>(folder + "Campaign");
  ObjectStore::registerAlias<LoginCampaign>(folder + "LoginCampaign");
  ObjectStore::registerAlias<LoginBonusItem>(folder + "LoginBonusItem");
  ObjectStore::registerAlias<RoomContest>(folder + "RoomContest");
  ObjectStore::registerAlias<SkyflagCampaign>(folder + "SkyflagCampaign");
  ObjectStore::registerAlias<VideoRewardCampaign>(folder + "VideoRewardCampaign");
  ObjectStore::registerAlias<StrokeMileCampaign>(folder + "StrokeMileCampaign");
  ObjectStore::registerAlias<ComebackCampaign>(folder + "ComebackCampaign");
  ObjectStore::registerAlias<ComebackBonus>(folder + "ComebackBonus");
  ObjectStore::registerAlias<CollabInfo>(folder + "CollabInfo");
  ObjectStore::registerAlias<CollabOtherReward>(folder + "CollabOtherReward");
  ObjectStore::registerAlias<CollabSelfReward>(folder + "CollabSelfReward");
  ObjectStore::registerAlias<CampaignManager>(folder + "CampaignManager");
}
