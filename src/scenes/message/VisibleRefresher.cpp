/*
 * Shows only the pictures on screen by moving the two remembered ends of the visible range, and
 * measures everything again when an end is unknown or the range comes out empty. The search walks
 * outwards or inwards from each end, which relies on the targets being ordered from top to bottom.
 */
#include "scenes/message/VisibleRefresher.h"

#include "zel/display/LayoutConst.h"

void VisibleRefresher::refresh() {
  if (startPos_ < 0 || endPos_ < 0) return forceRefresh();
  int start = startPos_, end = endPos_;
  if (isOnScreen(start)) {
    while (isOnScreen(start - 1)) --start;
  } else {
    while (start < count() && !isOnScreen(start)) ++start;
  }
  if (isOnScreen(end)) {
    while (isOnScreen(end + 1)) ++end;
  } else {
    while (end >= 0 && !isOnScreen(end)) --end;
  }
  if (start > end) return forceRefresh();  // it has jumped by more than a screen
  startPos_ = start;
  endPos_ = end;
  for (int i = 0; i < count(); ++i) targets_[i]->setVisible(i >= start && i <= end);
}

void VisibleRefresher::forceRefresh() {
  startPos_ = endPos_ = -1;
  for (int i = 0; i < count(); ++i) {
    bool shows = isOnScreen(i);
    targets_[i]->setVisible(shows);
    if (shows && startPos_ < 0) startPos_ = i;
    // This is the first hidden picture below the range; the next refresh walks it back to the last
    // one showing.
    if (!shows && startPos_ >= 0 && endPos_ < 0) endPos_ = i;
  }
}

bool VisibleRefresher::isOnScreen(int index) const {
  if (index < 0 || index >= count()) return false;
  double top = targets_[index]->toStage({}).y();
  // The top may lie up to one picture height above the screen, as the lower part can still show.
  return top >= -height_ && top <= LayoutConst::SCREEN_HEIGHT;
}
