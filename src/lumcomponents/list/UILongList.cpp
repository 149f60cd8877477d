/*
 * Gives a row only to records that come into view, while every record gets a band. createRows
 * builds rows until the first screen is full and takes their average height as estimate_;
 * drawRemainingCells draws the other bands at that height. From then on sliderMoved reckons from
 * the scroll position which records show, and showRow makes or reuses a row for those missing from
 * rows_. So length() counts bands, and rows_ may hold far fewer entries, keyed by record index.
 */
#include "lumcomponents/list/UILongList.h"

#include <QScopedValueRollback>

#include "lumcomponents/UI.h"
#include "lumcomponents/text/Markup.h"
#include "platform/display/Strip.h"

static const bool hasLongListTag = UI::extend<UILongList>("longList");

namespace {

/// Whether the new record replaces all that the old one has put into a row.
bool replacesAllOf(const Value& old, const Value& record) {
  if (!old.isMap()) return !record.isMap() && !Markup::in(old);
  return old["$renderer"] == record["$renderer"] &&
         std::ranges::all_of(old.toMap(), [&](const auto& entry) {
           return !record[entry.first].isNothing() && !Markup::in(entry.second);
         });
}

}  // namespace

void UILongList::clearCells() {
  rows_.clear();
  UIList::clearCells();
}

void UILongList::createRows() {
  double position = top_;
  for (const Value& record : filteredData_) {
    // drawCell adds a separator, so length() is the next index on each pass.
    int index = length();
    Ref<Node> row = rows_[index] = createRow(record, "label_" + QString::number(index));
    row->setY(position + rowInset());
    position += row->height() + 2 * rowInset();
    drawCell(position, index, record);
    if (position > attributes_.height) break;
  }
  if (estimate_ == 0 && length() > 0) {
    // With top_ 0, 7 rows that end at 420 give 60. It is at least 1, because 0 means that there
    // were no rows yet, and sliderMoved divides by it.
    estimate_ = std::max(static_cast<int>((position - top_) / length()), 1);
  }
  drawRemainingCells();
}

void UILongList::layOutRows() {
  for (const auto& [index, row] : rows_) layOutRow(*row);
  initDraw();
  drawRemainingCells();
}

void UILongList::drawRemainingCells() {
  for (int i = length(); i < std::ssize(filteredData_); ++i) {
    drawCell(top_ + (i + 1.0) * estimate_, i, filteredData_[i]);
  }
  // No real index, so that sliderMoved doesn't take the first record for unchanged and return.
  lastStartIndex_ = -1;
  sliderMoved();
}

void UILongList::sliderMoved() {
  if (estimate_ == 0 || isDestroyed()) return;
  double above = std::clamp((scrollPositionY() - top_) / estimate_, 0.0, 1.0 * length());
  int first = static_cast<int>(above);
  if (std::exchange(lastStartIndex_, first) == first) return;
  // One more than fit, since both the first and the last may show in part.
  int count = static_cast<int>(std::ceil(attributes_.height / estimate_)) + 1;
  for (int i = first; i < std::min(first + count, length()); ++i) {
    if (!rows_.contains(i)) showRow(i);
  }
}

void UILongList::showRow(int index) {
  const Value& record = filteredData_[index];
  QString name = "label_" + QString::number(index);
  QScopedValueRollback building(building_, true);
  Ref<Node> row = xml_.says("recycle", "true") ? recycledRowFor(record) : nullptr;
  if (row) {
    row->setName(name);
    fillInValues(*row, record);
  } else {
    row = createRow(record, name);
  }
  row->setY(top_ + 1.0 * index * estimate_ + rowInset());
  // The content keeps its children in order from the top down.
  auto place = rows_.emplace(index, row).first;
  int before = std::next(place) == rows_.end()
                   ? static_cast<int>(rows_.size()) - 1
                   : static_cast<int>(std::distance(rows_.begin(), place));
  strip_->setChildIndex(row.get(), strip_->numFree() + before);
}

Ref<Node> UILongList::recycledRowFor(const Value& record) {
  auto spare =
      std::ranges::find_if(rows_, [this](const auto& entry) { return offScreen(*entry.second); });
  if (spare == rows_.end()) return nullptr;
  // A copy of the entry, so the row outlives its erasure from the map.
  auto [index, row] = *spare;
  rows_.erase(spare);
  if (replacesAllOf(filteredData_[index], record)) return row;
  removeRow(row);
  return nullptr;
}

bool UILongList::offScreen(const Node& row) const {
  // The row that waits just below the view is needed at any moment.
  return row.y() + row.height() < scrollPositionY() - rowInset() ||
         row.y() > scrollPositionY() + attributes_.height + 2 * estimate_;
}

// Null for a record that has no row at the moment, even when the index is below length().
Node* UILongList::rowAt(int index) const {
  auto found = rows_.find(index);
  return found == rows_.end() ? nullptr : found->second.get();
}

void UILongList::destructor() {
  rows_.clear();
  UIList::destructor();
}
