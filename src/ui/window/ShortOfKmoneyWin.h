#pragma once

#include "platform/art/View.h"
#include "ui/component/CachedTextField.h"
#include "zel/ui/component/TmButton.h"

/// Tells the player that he has too little K-money, and leads to the shop or to the ways of earning
/// some. Every button closes it at once.
class ShortOfKmoneyWin : public ViewOf<ShortOfKmoneyWin> {
 public:
  static constexpr auto File = "ui/window/short_of_kmoney.svg";

  static void show(int need, const Ref<Container>& container, double offsetX = 0);

 private:
  static void openShop();

  Part<CachedTextField> ctfNeed{this, "ctfNeed"}, ctfHave{this, "ctfHave"};
  Part<TmButton> btnCancel{this, "btnCancel"}, btnBuyKMoney{this, "btnBuyKMoney"};
  Part<TmButton> btnFreeKmoney{this, "btnFreeKmoney"};
};
