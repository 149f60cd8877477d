#pragma once

#include "zel/core/InvisibleActor.h"
#include "zel/ui/component/TmButton.h"

/// A button that goes on while it is held, such as an arrow that moves furniture: after a moment it
/// reports a touch in every frame.
class TmDownPushButton : public TmButton {
 public:
  double DOWN_TIME = 0.7;  // seconds until it begins to repeat

 protected:
  void onDown(QPointF place) override;
  void onUp(QPointF place) override;
  void onOut() override;
  void forgetTouch() override;

 private:
  void hold(double delta);
  void release();

  double heldTime_ = 0;
  Ref<InvisibleActor> holder_;  // steps while the button is held
};
