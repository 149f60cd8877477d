#pragma once

#include "platform/art/View.h"
#include "platform/text/Text.h"

class UserData;

/// For how long the friend badge and the happy flower still work: a row for each that does.
class FushigiExpireContainer : public ViewOf<FushigiExpireContainer> {
 public:
  static constexpr auto File = "home/fushigi_expire.svg";

  /// Tells it of the player's record, which may be another one than before.
  void follow(const Ref<UserData>& player);

 protected:
  void setUp() override;

 private:
  void refresh();

  Ref<UserData> heard_;
  Part<Node> friendBadge{this, "friendBadge"}, happyFlower{this, "happyFlower"};
  Part<Text> tfFriendBadge{this, "tfFriendBadge"}, tfHappyFlower{this, "tfHappyFlower"};
};
