/*
 * Binds the drawing of the care menu to typed parts and groups its buttons into two arrays, one
 * for the row and one for the balloon. MenuMode and MenuTicker loop over these to lock, measure or
 * move buttons together.
 */
#pragma once

#include <array>

#include "platform/art/View.h"
#include "zel/ui/component/TmButton.h"

/// The row of care buttons, and the balloon that the item button opens above it.
class MenuModeView : public ViewOf<MenuModeView> {
 public:
  static constexpr auto File = "home/care/menu.svg";

  Part<Container> menu{this, "menu"};
  Part<TmButton> btnFood{this, "btnFood"}, btnBath{this, "btnBath"}, btnNaderu{this, "btnNaderu"},
      btnTalk{this, "btnTalk"}, btnWork{this, "btnWork"}, btnItem{this, "btnItem"},
      btnFushigi{this, "btnFushigi"}, btnDeco{this, "btnDeco"};

  Part<Container> itemFukidashi{this, "itemFukidashi"};
  // The path with the dot tells this button from the one in the row, which is named btnDeco too.
  Part<TmButton> btnNormal{this, "btnNormal"}, btnDecoItems{this, "itemFukidashi.btnDeco"},
      btnMaterial{this, "btnMaterial"}, btnEvent{this, "btnEvent"}, btnGift{this, "btnGift"};

  // A new care button must be added here and the size raised, or withdraw won't lock it and
  // MenuTicker won't put it back at rest.
  std::array<TmButton*, 8> careButtons() const {
    return {btnFood.get(), btnBath.get(), btnNaderu.get(),  btnTalk.get(),
            btnWork.get(), btnItem.get(), btnFushigi.get(), btnDeco.get()};
  }
  std::array<TmButton*, 5> balloonButtons() const {
    return {btnNormal.get(), btnDecoItems.get(), btnMaterial.get(), btnEvent.get(), btnGift.get()};
  }
};
