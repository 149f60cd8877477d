#pragma once

#include "lumcomponents/list/UIList.h"

/// The tag "longList": a list that makes a row only when it comes into view. All rows count as
/// being as high as those on the first screen of its first data; `autoLayout` doesn't change that.
///
/// With `recycle="true"` rows that have left the view are used again, so a screen can't keep them.
class UILongList : public UIList {
 public:
  using UIList::UIList;

  void destructor() override;

 protected:
  void clearCells() override;
  void createRows() override;
  void layOutRows() override;
  void sliderMoved() override;
  Node* rowAt(int index) const override;

 private:
  void drawRemainingCells();
  void showRow(int index);
  /// Takes a row that is out of view away from its record. It is null when that can't show the new
  /// one without a trace of the old.
  Ref<Node> recycledRowFor(const Value& record);
  bool offScreen(const Node& row) const;

  std::map<int, Ref<Node>> rows_;  // those that exist
  int estimate_ = 0;               // of a row's height; 0 until there were rows
  int lastStartIndex_ = -1;
};
