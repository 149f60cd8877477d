/*
 * Binds the parts of four drawings to typed members: the placement panel, and the balloons for
 * stacking, moving and selecting. Nothing here reacts to a touch; LayoutPanel wires the buttons
 * and puts at most one balloon on the stage.
 */
#pragma once

#include "platform/art/View.h"
#include "zel/ui/component/TabButton.h"
#include "zel/ui/component/TmButton.h"

/// The bar of the placement panel.
class LayoutItemPanelView : public ViewOf<LayoutItemPanelView> {
 public:
  static constexpr auto File = "deco/panel.svg";
  Part<TouchSprite> ground{this, "ground"};
  Part<TabButton> btnOrder{this, "btnOrder"}, btnMove{this, "btnMove"};
  Part<TabButton> btnSelect{this, "btnSelect"}, btnInvert{this, "btnInvert"};
  Part<TmButton> btnRemove{this, "btnRemove"}, btnKettei{this, "btnKettei"};
  Part<TmButton> closeButton{this, "closeButton"};

  // Holds the ground as well as the seven controls, so that LayoutPanel can take away the touch
  // areas before a slide and renew them after it. A part added above has to join this list, or its
  // touch area misses both steps.
  std::array<Touchable<Clip>*, 8> touchables() const {
    return {ground.get(),    btnOrder.get(),  btnMove.get(),   btnSelect.get(),
            btnInvert.get(), btnRemove.get(), btnKettei.get(), closeButton.get()};
  }
};

// The balloons that its three tabs open.

class DecoUiFukidashiOrder : public ViewOf<DecoUiFukidashiOrder> {
 public:
  static constexpr auto File = "deco/balloon_order.svg";
  Part<TmButton> btnFront{this, "btnFront"}, btnBehind{this, "btnBehind"};
  Part<TmButton> btnMostFront{this, "btnMostFront"}, btnMostBehind{this, "btnMostBehind"};
};

class DecoUiFukidashiMove : public ViewOf<DecoUiFukidashiMove> {
 public:
  static constexpr auto File = "deco/balloon_move.svg";
  Part<TmButton> btnUp{this, "btnUp"}, btnDown{this, "btnDown"};
  Part<TmButton> btnLeft{this, "btnLeft"}, btnRight{this, "btnRight"};
};

// Its buttons pass the selection to a neighbouring piece, while those of the same names in
// DecoUiFukidashiOrder restack the piece itself.
class DecoUiFukidashiSelect : public ViewOf<DecoUiFukidashiSelect> {
 public:
  static constexpr auto File = "deco/balloon_select.svg";
  Part<TmButton> btnFront{this, "btnFront"}, btnBehind{this, "btnBehind"};
};
