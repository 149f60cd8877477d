#pragma once

#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "zel/ui/component/TmButton.h"

/// The event's page, while it runs and afterwards. It shows the period, the level and how many
/// guests the player has met by itself, and its book opens.
class ValentineTopSceneView : public ViewOf<ValentineTopSceneView> {
 public:
  static constexpr auto File = "valentine/top.svg";

  /// Of the event whose data have come.
  void fill();

  Part<Container> tfDate{this, "tfDate"}, tfNexParty{this, "tfNexParty"};
  Part<Node> buttonBg{this, "buttonBg"};
  Part<TmButton> btnClose{this, "btnClose"}, btnRoom{this, "btnRoom"}, btnZukan{this, "btnZukan"},
      btnGift{this, "btnGift"}, btnConfig{this, "btnConfig"}, btnLevelHelp{this, "btnLevelHelp"},
      btnHelp{this, "btnHelp"}, btnHint{this, "btnHint"};

 private:
  Part<Container> level{this, "level"};
  Part<Text> tfPeriod{this, "tfDate.tfText"}, tfFound{this, "btnZukan.tfCount"};
};
