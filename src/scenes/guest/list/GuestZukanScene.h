#pragma once

#include "scenes/guest/list/SmallButtonGuestListScene.h"

/// The encyclopedia: every guest of the event that the player looks at.
class GuestZukanScene : public SmallButtonGuestListScene {
 public:
  GuestZukanScene();

 protected:
  Heading heading() const override { return {"title_guest_zukan", "help_party_guest_zukan.html"}; }
};
