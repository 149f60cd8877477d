#pragma once

#include "platform/art/View.h"
#include "platform/text/Text.h"

class TouchButton;

/// In the lower right corner of a visited room: how many miles stroking has paid today, and how
/// many it can. It keeps clear of a banner, and a touch opens the explanation.
class DailyMileStatusWindow : public ViewOf<DailyMileStatusWindow> {
 public:
  static constexpr auto File = "room/daily_mile.svg";

  void refresh();
  /// Fades out and goes.
  void hide();

 protected:
  void setUp() override;

 private:
  void place();

  Part<Text> tfDailyMile{this, "tfDailyMile"};
  Part<Node> campaignText{this, "campaignText"};
  Part<Node> alertTextMileLimit{this, "alert_text_mile_limit"};
  Part<Text> tfMileLimit{this, "tfMileLimit"};
  Ref<TouchButton> touch_;
};
