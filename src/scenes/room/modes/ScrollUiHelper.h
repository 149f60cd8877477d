#pragma once

#include "platform/base/ClassInfo.h"

class RoomContainerBase;
class ScrollModeView;

/// Pans a room that is wider than the screen by two arrows, brings it back to the middle by a third
/// button, and shows on a bar which part of it is in view. Give it to the view with `keep`.
class ScrollUiHelper : public Object {
 public:
  explicit ScrollUiHelper(ScrollModeView* view) : view_(view) {}

  void start(const Ref<RoomContainerBase>& roomContainer);
  /// The room stays where it is, or goes on to the middle.
  void finish();

 private:
  void pan(double step);
  void center();
  void enableArrows(bool enabled);
  void placeThumb();

  ScrollModeView* view_;  // which keeps it
  Ref<RoomContainerBase> roomContainer_;
};
