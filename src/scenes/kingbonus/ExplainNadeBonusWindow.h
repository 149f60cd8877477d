#pragma once

#include "async/Future.h"
#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "zel/ui/component/TmButton.h"

/// Tells how stroking other players' creatures pays miles, and what a campaign adds to that.
class ExplainNadeBonusWindow : public ViewOf<ExplainNadeBonusWindow> {
 public:
  static constexpr auto File = "kingbonus/nade.svg";

  /// Completes when it has gone.
  static Future<> show(const Ref<Container>& container, double offsetX = 0);

 protected:
  void setUp() override;

 private:
  Part<Text> tfLimit{this, "tfLimit"}, tfRate{this, "tfRate"}, tfAddLimit{this, "tfAddLimit"},
      tfAddRate{this, "tfAddRate"}, tfEndDate{this, "tfEndDate"}, tfCamaign{this, "tfCamaign"};
  Part<TmButton> btnClose{this, "btnClose"};
};
