#pragma once

#include "helper/player/OwnerDataLocator.h"
#include "ui/popup/AlertPopup.h"

/// Suggests to a new player that he make friends.
class AddFriendPopup : public AlertPopup {
 public:
  AddFriendPopup()
      : AlertPopup("ぽむる友を作りましょう",
                   "ぽむる友数に空きがあります。ぽむる友を作ってみましょう！") {}

 protected:
  bool isDue() const override {
    const UserData& player = *UserData::viewer();
    return std::ssize(player.friendIds) < player.maxFriendNum && !OwnerDataLocator::isFriend();
  }
};
