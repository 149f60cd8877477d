#pragma once

#include "service/AbstractService.h"

/// Campaigns, and what is done together with other games.
class CampaignService : public AbstractService {
 public:
  QString name() const override { return "campaign"; }
};
