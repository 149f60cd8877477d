#pragma once

#include "platform/art/View.h"
#include "platform/display/Shape.h"

/// One of an item's parameters: its name on a tag of its colour, its value, and what bonuses add.
class ItemParameterDisplay : public ViewOf<ItemParameterDisplay> {
 public:
  static constexpr auto File = "ui/item/parameter.svg";
  using Tag = Ref<ItemParameterDisplay>;

  /// An `add` of 0 doesn't show.
  static Tag create(const QString& key, int current, int add = 0, bool bgWhite = false);
  static Tag createKeyOnly(const QString& key);
  /// With any text in place of the value.
  static Tag createBonus(const QString& key, const QString& text, bool bgWhite = false);
  static Tag createBlank(bool bgWhite = false);

  /// It stands on a light panel, and its numbers are dark.
  explicit ItemParameterDisplay(bool bgWhite = false) : bgWhite(bgWhite) {}
  bool bgWhite;

  void refresh(const QString& key, int current, int add = 0);
  void refreshText(const QString& key, const QString& text);
  void setBlank();

 private:
  Part<Text> tfKey{this, "tfKey"}, tfValue{this, "tfValue"}, tfAddValue{this, "tfAddValue"};
  Ref<Shape> ground_;
};
