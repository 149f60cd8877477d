#pragma once

#include "model/campaign/Campaign.h"

class Node;

/// What the player sees of a time in which strokes or jobs bring more.
class CampaignHelper {
 public:
  CampaignHelper() = delete;

  /// A banner with the first thing that is better now, and until when; null when nothing is.
  static Ref<Node> createCamplaignTextSprite(const Campaign& campaign);
  /// The same as one line; null when the campaign isn't on.
  static QString getDisplayText(const Campaign& campaign);

  static bool isWorkCampaign(const Campaign& campaign);
  static bool isStrokeCampaign(const Campaign& campaign);
};
