#pragma once

#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "ui/component/Meter.h"
#include "zel/ui/component/TmButton.h"

class RemoveBannerAdWindowView : public ViewOf<RemoveBannerAdWindowView> {
 public:
  static constexpr auto File = "ui/remove_banner.svg";

  Part<Text> tfExplain{this, "tfExplain"}, tfHour{this, "tfHour"};
  Part<Meter> meter{this, "meter"};
  Part<TmButton> btnCancel{this, "btnCancel"}, btnWatch{this, "btnWatch"};
  Part<Text> ctfOverLimit{this, "ctfOverLimit"}, tfConfiigLabel{this, "tfConfiigLabel"};
};

/// Shows for how long banners stay away, and offers more of that for a video. Who opens it runs its
/// buttons, and refreshes it after each video.
class RemoveBannerAdWindow : public RemoveBannerAdWindowView {
 public:
  static constexpr int GUAGE_MAX_TIME = 1000 * 60 * 60 * 24;

  void refresh();

 protected:
  void setUp() override;
};
