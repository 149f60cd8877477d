#pragma once

#include "platform/art/View.h"
#include "platform/text/Text.h"

/// For how long the friend badge and the happy flower still work: a row for each that does.
class FushigiExpireContainer : public ViewOf<FushigiExpireContainer> {
 public:
  static constexpr auto File = "home/fushigi_expire.svg";

  void refresh();

 protected:
  void setUp() override;

 private:
  Part<Node> friendBadge{this, "friendBadge"}, happyFlower{this, "happyFlower"};
  Part<Text> tfFriendBadge{this, "tfFriendBadge"}, tfHappyFlower{this, "tfHappyFlower"};
};
