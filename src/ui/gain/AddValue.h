#pragma once

#include "zel/core/ActorSprite.h"

/// "+30" beside the mark of what was gained. Put it where that happened; it rises for a moment,
/// with whatever else is put into it, and goes by itself.
///
///     $(make<AddTolmiValue>(30)).pos(x - 64, y - 240).addTo(this);
class AbstractAddValue : public ActorSprite {
 protected:
  struct Look {
    const char* icon;  // among the common parts
    const char* text;
    double life;
    int offsetY = 0, gapBetweenIconAndCTF = 0;
  };
  AbstractAddValue(int amount, const Look& look) : amount_(amount), look_(look) {}
  void setUp() override;

 private:
  int amount_;
  Look look_;
};

struct AddKmoneyValue : AbstractAddValue {
  explicit AddKmoneyValue(int amount)
      : AbstractAddValue(amount, {"MiniIconKMoney", "CTFAddKmoney", 2.6, -5}) {}
};

struct AddCleanValue : AbstractAddValue {
  explicit AddCleanValue(int amount)
      : AbstractAddValue(amount, {"MiniIconBath", "CTFAddClean", 1.3}) {}
};

struct AddMileValue : AbstractAddValue {
  explicit AddMileValue(int amount)
      : AbstractAddValue(amount, {"IconMile", "CTFAddMile", 2.3, -2, 8}) {}
};

struct AddHungryValue : AbstractAddValue {
  explicit AddHungryValue(int amount)
      : AbstractAddValue(amount, {"MiniIconFood", "CTFAddHungry", 1.3}) {}
};

struct AddTolmiValue : AbstractAddValue {
  explicit AddTolmiValue(int amount)
      : AbstractAddValue(amount, {"MiniIconTolmi", "CTFAddTolmi", 2.3, -2}) {}
};

struct AddFriendPointValue : AbstractAddValue {
  explicit AddFriendPointValue(int amount)
      : AbstractAddValue(amount, {"MiniIconFriendPoint", "CTFAddFriendPoint", 2.3, -6}) {}
};
