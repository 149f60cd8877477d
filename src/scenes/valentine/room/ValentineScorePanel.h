#pragma once

#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "zel/ui/component/TmButton.h"

class V2018RoomStatus;

/// What the party room scores: its valentine points and its four strongest parameters.
class ValentineScorePanel : public ViewOf<ValentineScorePanel> {
 public:
  static constexpr auto File = "valentine/score_panel.svg";

  /// Once.
  void fill(const V2018RoomStatus& status);

  Part<TmButton> btnDetail{this, "btnDetail"};

 private:
  Part<Text> tfValentine{this, "tfValentine"};
};
