#include "scenes/valentine/guests/ValentineGuestButton.h"

#include "helper/valentine/ValentineUtil.h"

namespace {

/// The guests of both kinds of party have their icons in one place.
Ref<GuestInfo> looksOf(const V2018GuestInfo& guest) {
  auto looks = make<GuestInfo>();
  looks->iconSwf = guest.iconSwf;
  return looks;
}

}  // namespace

ValentineGuestButton::ValentineGuestButton(const V2018GuestInfo& guest, bool forceFound, int size)
    : GuestButton(looksOf(guest), !forceFound && ValentineUtil::getGuestCount(guest) == 0, size, 5,
                  10) {}
