/*
 * Gives the menu mode of a visit typed access to the controls drawn in `visit/menu.svg`, each
 * bound by its name in the art. Two helpers gather the buttons into fixed arrays, so that a caller
 * can treat a whole group alike.
 */
#pragma once

#include <array>

#include "platform/art/View.h"
#include "zel/ui/component/TmButton.h"

/// The row of a visitor's buttons, the balloon with the kinds of presents, and in the upper right
/// corner the friend request.
class OtherUserMenuModeView : public ViewOf<OtherUserMenuModeView> {
 public:
  static constexpr auto File = "visit/menu.svg";

  Part<Container> menu{this, "menu"};
  Part<TmButton> btnNaderu{this, "btnNaderu"}, btnPresent{this, "menu.btnPresent"},
      btnWishlist{this, "btnWishlist"}, btnKagu{this, "btnKagu"}, btnMessage{this, "btnMessage"},
      btnContest{this, "btnContest"}, btnUserInfo{this, "btnUserInfo"};

  Part<Container> itemFukidashi{this, "itemFukidashi"};
  Part<TmButton> btnNormal{this, "btnNormal"}, btnDeco{this, "btnDeco"},
      btnMaterial{this, "btnMaterial"}, btnEvent{this, "btnEvent"}, btnGift{this, "btnGift"};

  Part<Container> request{this, "request"};
  Part<TmButton> btnFriendRequest{this, "btnFriendRequest"};
  Part<Node> baloon{this, "baloon_please_request"};

  // In the order of the declarations above. The pointers are borrowed from the parts, so the array
  // must not be kept longer than the view.
  std::array<TmButton*, 7> rowButtons() const {
    return {btnNaderu.get(),  btnPresent.get(), btnWishlist.get(), btnKagu.get(),
            btnMessage.get(), btnContest.get(), btnUserInfo.get()};
  }
  std::array<TmButton*, 5> balloonButtons() const {
    return {btnNormal.get(), btnDeco.get(), btnMaterial.get(), btnEvent.get(), btnGift.get()};
  }
};
