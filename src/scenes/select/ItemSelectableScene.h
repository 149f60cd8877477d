#pragma once

#include "model/itemInfo/ItemInfo.h"
#include "zel/core/Scene.h"

/// An element of a list as that class; null when it is anything else.
template <class T>
Ref<T> elementAs(const Value& element) {
  return element.isObject() ? element.toObject<Object>().as<T>() : nullptr;
}

/// A screen on which the player chooses among items. Helpers that act on his choice know no more of
/// a screen than this. The choice stays while pages and lists change.
class ItemSelectableScene : public Scene {
 public:
  /// Null while nothing is chosen; an `ItemInfoHatena` for a question mark.
  const Ref<ItemInfo>& selectedInfo() const { return selectedInfo_; }
  /// The list's element, whatever it is.
  const Value& selectedData() const { return selectedData_; }
  /// The same in a list of items.
  Ref<Item> selectedItem() const { return elementAs<Item>(selectedData_); }
  /// Its place in the whole list.
  int selectedIndex() const { return selectedIndex_; }

 protected:
  Ref<ItemInfo> selectedInfo_;
  Value selectedData_;
  int selectedIndex_ = 0;
};
