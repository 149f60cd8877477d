#pragma once

#include "scenes/common/PlainPage.h"

/// The campaigns with other apps.
class CollabCampaignListScene : public PlainPage {
 public:
  // To come.
  CollabCampaignListScene() : PlainPage("アプリコラボキャンペーン") {}
};
