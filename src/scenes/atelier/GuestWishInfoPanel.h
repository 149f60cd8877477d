#pragma once

#include "platform/art/View.h"

namespace party {
class GuestButton;
}
class GuestInfo;

/// The guests who wish for what a recipe makes, only to be looked at.
class GuestWishInfoPanel : public ViewOf<GuestWishInfoPanel> {
 public:
  static constexpr auto File = "atelier/guest_wish.svg";

  void refreshGuest(const std::vector<Ref<GuestInfo>>& guests);

 private:
  Part<Container> guestButtonContainer{this, "guestButtonContainer"};
  std::vector<Ref<party::GuestButton>> buttons_;  // the spare ones are hidden
};
