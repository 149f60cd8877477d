#pragma once

#include "platform/art/View.h"
#include "platform/text/Text.h"

class Item;
struct V2018LayoutBonus;

/// One bonus of a party room, for many kinds of things or for a combination: what it does, and the
/// items that bring it. It grows with them.
class LayoutBonusWindow : public ViewOf<LayoutBonusWindow> {
 public:
  static constexpr auto File = "valentine/bonus_window.svg";

  /// Once.
  void fill(const V2018LayoutBonus& bonus);

 private:
  void addItems(const std::vector<Ref<Item>>& items, bool withCounts);

  Part<Text> tfKind{this, "tfKind"}, tfName{this, "tfName"};
};
