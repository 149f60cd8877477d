#pragma once

#include "model/campaign/CollabStatus.h"
#include "service/AbstractService.h"

class CollabInfo;

/// Login bonuses, and what is done together with other games.
class CampaignService : public AbstractService {
 public:
  QString name() const override { return "campaign"; }

  /// Takes today's stamp and its bonus. The player's `LoginStamp` counts it.
  Changes stamp(const Ref<LoginCampaign>& loginCampaign);
  Future<Ref<CollabStatus>> getCollabStatus(const Ref<CollabInfo>& collabInfo);
};
