#pragma once

#include "platform/art/View.h"
#include "ui/parameter/ItemParameterDisplaySet.h"
#include "zel/ui/component/TmButton.h"

class ChoicedPartyMember;
class Tween;

/// What the three clothes of a party add to the room. It stands on the screen's lower edge, and
/// slides as far up as its tags need.
class AddParameterMiniPanel : public ViewOf<AddParameterMiniPanel> {
 public:
  static constexpr auto File = "party/start/sums.svg";

  AddParameterMiniPanel();
  ~AddParameterMiniPanel() override;
  void refresh(const ChoicedPartyMember& member);

  Part<TmButton> btnYoho{this, "btnYoho"};  // takes no touches while it slides

 protected:
  void setUp() override;

 private:
  void slideTo(double y);

  Part<Container> bg{this, "bg"}, tags{this, "tags"};
  std::optional<ItemParameterDisplaySet> parameters_;
  double restingY_ = 0;
  Ref<Tween> slide_;
};
