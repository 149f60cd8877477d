#pragma once

#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "ui/item/ItemIconButton.h"
#include "zel/ui/component/TmButton.h"

/// What the views of all item grids have: a close button, the pager, and the panel `info` that
/// tells of the chosen item. `assets/art/select/event_item.svg` is the one to copy; the parts that
/// it is made of (`gridPage`, `gridInfo`, `infoRow`, `sortButton`) are in `common.svg`.
class GridParts {
 protected:
  View* const view_;

 public:
  explicit GridParts(View* view) : view_(view) {}

  Part<TmButton> closeBtn{view_, "closeBtn"};
  Part<TmButton> cursorLeft{view_, "cursorLeft"};
  Part<TmButton> cursorRight{view_, "cursorRight"};
  Part<Text> tfPage{view_, "tfPage"};
  Part<Container> info{view_, "info"};
  Part<Text> ftfName{view_, "info.ftfName"};

  int itemIconSize = 160;  // until the large picture is first asked for

  /// Its name and its large picture. Null empties every text that stands directly in the panel and
  /// has a name.
  void showItem(const Ref<ItemInfo>& item);
  /// The large picture takes touches once somebody has asked for this.
  Signal<TouchButton*>& sigTouchItemIcon();
  ItemIconButton& itemIcon();

 private:
  Part<Container> iconPlace_{view_, "info.iconPlace"};
  Ref<ItemIconButton> itemIcon_;
  Ref<Node> nothingChosen_;
};

/// The view of a grid, which names what it has beyond those parts:
///
///     class BagView : public GridViewOf<BagView> {
///      public:
///       static constexpr auto File = "select/bag.svg";
///       Part<Text> tfNum{this, "info.tfNum"};
///     };
template <class T, class Parts = GridParts>
class GridViewOf : public ViewOf<T>, public Parts {
 protected:
  GridViewOf() : Parts(this) {}
};
