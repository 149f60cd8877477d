// How presses become highlights and clicks.

#include "lumcomponents/core/IContainerUI.h"
#include "lumcomponents/list/UIList.h"
#include "lumcomponents/list/UIRefresh.h"
#include "lumcomponents/model/Model.h"
#include "platform/display/Strip.h"

namespace {

constexpr double PullThreshold = 70;
constexpr double RoomAboveChosen = 128;

}  // namespace

// The chosen row is put aside first, because illuminate overwrites index_ as soon as a row is
// pressed, and pressedCellLimits and doCancel go back to this value.
void UIList::mouseDown() {
  savedIndex_ = index_;
  rowPressed_ = false;
  UIScrollVertical::mouseDown();
}

void UIList::pressButton(bool show) {
  scrollBar_->clear();
  clearPressed();
  // A press that has stopped moving content goes to the row, and never to a control in it.
  if (!show && (renderer_ || strip_->pointer().y() < top_)) {
    doSearchHit();
    if (pressButton_ && !pressButton_->mouseEnabled()) pressButton_ = nullptr;
  }
  illuminate(-1, !show || isClassic(), show);
}

void UIList::mouseMove() {
  checkPull();
  UIScrollVertical::mouseMove();
  if (rowPressed_ && distance_ < THRESHOLD && ticks_ == LONG_CLICK_THRESHOLD) {
    dispatchEvent(LONG_CLICK);
  }
}

// One pull refreshes once: refreshing_ blocks this until stopMovement clears it, however long the
// finger holds the content below the threshold. A slider at 70 does nothing yet, one at 71 does.
void UIList::checkPull() {
  if (!refresh_ || refreshing_ || sliderY() <= PullThreshold) return;
  refreshing_ = true;
  refresh_->changeState(REFRESH_TEXT, true);
  if (model_) model_->refresh();
  dispatchEvent(REFRESH);
}

void UIList::stopMovement() {
  refreshing_ = false;
  UIScrollVertical::stopMovement();
}

void UIList::mouseUp(bool cancelled) {
  if (rowPressed_ && !isClassic()) {
    // This must come before the click is handled, since dispatchClickedEnd may draw the highlight
    // again for a quick tap.
    if (!showPressed_) clearPressed();
    // A press and its release may come at one moment, and are a flick when they lie apart.
    bool isStill =
        ticks_ > 0 ? std::abs(delta_) <= DELTA_THRESHOLD : std::abs(travel()) < THRESHOLD;
    // New data may have taken the row away from under the finger.
    bool isClick = !cancelled && isStill && index_ >= 0 && index_ < length();
    isClick ? dispatchClickedEnd() : doCancel();
    rowPressed_ = false;
  }
  UIScrollVertical::mouseUp(cancelled);
}

// Counts the separators at or above y, which must ascend. With top_ 0 and separators 40 and 80, y
// = 39 gives 0, 40 gives 1, and 80 gives 2, which is length() and names no row.
int UIList::indexAt(double y) const {
  if (y < top_) return -1;
  return static_cast<int>(std::ranges::upper_bound(separators_, y) - separators_.begin());
}

void UIList::illuminate(int given, bool dispatch, bool show) {
  if (pressButton_ || !clickRow_ || isDestroyed()) return;
  index_ = given >= 0 ? given : indexAt(pointer().y() - sliderY());
  if (!pressedCellLimits()) {
    rowPressed_ = false;
    return;
  }
  if (show && isHighlighted(filteredData_[index_])) {
    double top = bandTop(index_) + 1;
    highlight_->clear()
        .fill(highlightColour_)
        .rect(0, top, attributes_.width, separators_[index_] - top);
  }
  activate(dispatch);
}

bool UIList::pressedCellLimits() {
  // The lower bound is never below 0, so the -1 of indexAt fails even with a negative header. With
  // a header of 2 and 5 rows, 2 to 4 pass.
  if (index_ >= std::max(header_, 0) && index_ < length()) return true;
  index_ = savedIndex_;
  return false;
}

bool UIList::isHighlighted(const Value& record) const {
  Value own = record["$highlight"];
  return own.isFlag() ? own.toFlag() : highlightPressed_;
}

// In classic mode the press itself is the click, and CLICKED goes out here. Otherwise only
// CLICK_START does, and mouseUp decides between dispatchClickedEnd and doCancel.
void UIList::activate(bool dispatch) {
  if (isClassic()) {
    endPress();
    restartClickTimer();
  }
  rowPressed_ = true;
  if (dispatch) bubbleEvent(isClassic() ? CLICKED : CLICK_START);
}

void UIList::dispatchClickedEnd() {
  if (isClassic()) return bubbleEvent(CLICKED_END);
  Ref<UIList> self(this);  // a listener may clear the tree
  bubbleEvent(CLICKED);
  if (isDestroyed()) return;
  // A quick tap was over before its highlight was due, and gets it now.
  bool wasQuick = ticks_ < TOUCH_DELAY;
  // The listener may have set fewer records, hence the second look at length().
  if (wasQuick && index_ < length()) illuminate(index_, false);
  if (!wasQuick || showPressed_) return bubbleEvent(CLICKED_END);
  // An earlier tap's timer would take this highlight away too soon.
  Clock::stop(highlightTimer_);
  highlightTimer_ = Clock::after(this, CLICK_DURATION / 1000.0, [this] {
    clearPressed();
    bubbleEvent(CLICKED_END);
  });
}

// The index goes back before the event, so that listeners read the former row. Drawing that row
// again runs activate, which sets rowPressed_, so both callers clear it afterwards.
void UIList::doCancel() {
  index_ = savedIndex_;
  bubbleEvent(CLICK_CANCEL);
  clearPressed();
  if (showPressed_ && savedIndex_ >= 0) illuminate(savedIndex_, false);
}

void UIList::touchCancel() {
  UIScrollVertical::touchCancel();
  if (!highlight_) return;
  clearPressed();
  if (!rowPressed_ || isClassic()) return;
  doCancel();
  rowPressed_ = false;
}

void UIList::clickUp() {
  if (renderer_) UIScrollVertical::clickUp();
  if (clickRow_) {
    if (!showPressed_) clearPressed();
    dispatchClickedEnd();
  }
  scrollBar_->clear();
}

// By program.

void UIList::clearPressed() {
  highlight_->clear();
}

void UIList::endPressed(bool delay) {
  if (delay) {
    showPressed_ = false;
    return restartClickTimer();
  }
  clearPressed();
  dispatchClickedEnd();
}

bool UIList::doClickRow(bool dispatch) {
  clearPressed();
  showPressed_ = true;
  illuminate(-1, dispatch);
  return dispatch && index_ >= 0 && index_ < length();
}

void UIList::setIndex(int value, bool animate, bool move, bool highlight, double offset) {
  index_ = value;
  if (value < 0) return;
  if (move) {
    double position = std::trunc(indexToScrollPosition(value) - offset);
    // In a list 400 high, a position of 300 scrolls to 0 and one of 500 to 372.
    if (animate) position = position < attributes_.height ? 0 : position - RoomAboveChosen;
    setScrollPositionY(std::max(position, 0.0));
  } else if (animate) {
    bounceTo(-indexToScrollPosition(value));
  }
  if (highlight) illuminate(value, false);
  rowPressed_ = false;  // no finger is on it
}

double UIList::indexToScrollPosition(int index) const {
  // The index one past the last row is let through, since bandTop then gives the foot of the last
  // row, and in an empty list top_.
  bool isThere = index >= 0 && index <= length();
  return (isThere ? bandTop(index) - top_ : 1.0 * cellHeight_ * index) - offset_;
}

Value UIList::row() const {
  return index_ >= 0 && index_ < std::ssize(filteredData_) ? filteredData_[index_] : Value();
}

Ref<Container> UIList::rowContainer() const {
  Node* row = rowAt(index_);
  return dynamic_cast<IContainerUI*>(row) ? row->asContainer() : nullptr;
}

std::optional<QRectF> UIList::rowRectangle(double y) const {
  // A y above the rows counts as the first one; below the last, or in an empty list, there is
  // none.
  int index = std::max(indexAt(y), 0);
  if (index >= length()) return std::nullopt;
  return QRectF(0, bandTop(index), attributes_.width, separators_[index] - bandTop(index));
}
