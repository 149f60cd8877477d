#pragma once

#include "platform/art/View.h"
#include "scenes/room/deco/SmallObjOrder.h"
#include "zel/ui/component/TabButtonGroup.h"

/// Chooses whether a small object stands before the table, behind it, or behind the object too. It
/// begins hidden.
class SmallObjOrderButton : public ViewOf<SmallObjOrderButton> {
 public:
  static constexpr auto File = "deco/layer_toggle.svg";

  /// Cheap when nothing changes: it is called at each move of a drag.
  void show(SmallObjOrder state, double x);
  void hide();
  Signal<SmallObjOrder> sigChange;

 protected:
  void setUp() override;

 private:
  Part<TabButton> front_{this, "btnFrontTable"}, behindTable_{this, "btnBehindTable"},
      behindObj_{this, "btnBehindObj"};
  Ref<TabButtonGroup> group_;  // in the order of `SmallObjOrder`
};
