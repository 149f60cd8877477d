#pragma once

#include "platform/art/View.h"
#include "ui/component/CachedTextField.h"
#include "zel/ui/component/TmButton.h"

/// Tells the player that he has too few friend points, and how to get more.
class ShortOfFriendPointWin : public ViewOf<ShortOfFriendPointWin> {
 public:
  static constexpr auto File = "ui/window/short_of_friend_point.svg";

  static void show(int need, const Ref<Container>& container, double offsetX = 0);

 private:
  Part<CachedTextField> ctfNeed{this, "ctfNeed"}, ctfHave{this, "ctfHave"};
  Part<TmButton> btnOk{this, "btnOk"};
};
