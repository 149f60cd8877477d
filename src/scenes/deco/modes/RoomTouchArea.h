#pragma once

#include "zel/ui/component/TouchSprite.h"

/// All of the room that shows, below every button: the surface on which a piece is dragged. It
/// begins switched off.
class RoomTouchArea : public TouchSprite {
 public:
  bool isEnabled() const { return !isDisabled; }
  void setEnabled(bool enabled);
  /// Each move of the finger and its release, in its parent's units; not its coming down.
  Signal<QPointF> sigTouch;

  void addTouchArea() override;

 protected:
  void setUp() override;
  void onMove(QPointF place) override;
  void onUp(QPointF place) override;
};
