#pragma once

#include "async/Future.h"
#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "zel/ui/component/TmButton.h"

/// All tiers of king points but the first, page by page, with a mark on those that the player has.
class KingBonusListWindow : public ViewOf<KingBonusListWindow> {
 public:
  static constexpr auto File = "kingbonus/list.svg";

  /// Nobody waits for it: the future has completed already.
  static Future<> show(const Ref<Container>& container, double offsetX = 0);

 private:
  static constexpr int Rows = 9;

  /// Beyond either end comes the other.
  void showPage(int page);
  void showRow(int row, size_t tier);

  Part<Text> tfPage{this, "tfPage"};
  Part<TmButton> btnLeft{this, "btnLeft"}, btnRight{this, "btnRight"}, btnClose{this, "btnClose"};
  int page_ = 0;
};
