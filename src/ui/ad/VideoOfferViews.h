#pragma once

#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "zel/display/Checkbox.h"
#include "zel/ui/component/TmButton.h"

class CofirnAdVideoView : public ViewOf<CofirnAdVideoView> {
 public:
  static constexpr auto File = "ad/kmoney_offer.svg";

  Part<TmButton> btnWatch{this, "win.btnWatch"}, btnCancel{this, "win.btnCancel"};
  Part<Text> ctfAppeal{this, "ctfAppeal"}, tfConfiigLabel{this, "tfConfiigLabel"};
};

class CofirnAdVideoWorkSalaryView : public ViewOf<CofirnAdVideoWorkSalaryView> {
 public:
  static constexpr auto File = "ad/salary_offer.svg";

  Part<TmButton> btnWatch{this, "win.btnWatch"}, btnCancel{this, "win.btnCancel"};
  Part<Text> ctfTolmi{this, "ctfTolmi"};
};

/// Gives an offer's view a dark pane that keeps touches from the screen below, and the hint at the
/// game without ads, clear of a banner. Call it before the view is on the stage.
void dressAsOffer(Container& view, double darkness = 0.4);

/// The box before a label such as "このボタンを画面に出さない".
Ref<Checkbox> addOptOutCheckbox(Text& label, bool checked);
