#pragma once

#include "model/v2018/V2018Master.h"
#include "scenes/party/GuestButton.h"

/// The square that shows a valentine guest; a shadow until the player has met him.
class ValentineGuestButton : public party::GuestButton {
 public:
  explicit ValentineGuestButton(const V2018GuestInfo& guest, bool forceFound = false,
                                int size = 130);
};
