#pragma once

#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "zel/ui/component/TmButton.h"

/// The picture of both lists of valentine guests. Their squares are the screen's.
class SelectGuestSceneView : public ViewOf<SelectGuestSceneView> {
 public:
  static constexpr auto File = "valentine/guests.svg";

  Part<Text> tfTitle{this, "tfTitle"};
  Part<TmButton> btnClose{this, "btnClose"}, btnHint{this, "btnHint"}, btnMemory{this, "btnMemory"};

  // The chosen guest.
  Part<Container> portrait{this, "portrait"}, typePlace{this, "typePlace"};
  Part<Text> tfName{this, "tfName"}, tfExp{this, "tfExp"}, tfRate{this, "tfRate"},
      tfValentine{this, "tfValentine"};
  Part<Node> labelType{this, "labelType"}, tfAlertText{this, "tfAlertText"},
      tfAboutZukan{this, "tfAboutZukan"};
  Part<Node> counts{this, "counts"};  // holds these four with their labels
  Part<Text> tfCount{this, "tfCount"}, tfDaimanzoku{this, "tfDaimanzoku"},
      tfManzoku{this, "tfManzoku"}, tfSokosoko{this, "tfSokosoko"};
};
