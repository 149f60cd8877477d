#pragma once

#include "lumcomponents/core/PressTravel.h"
#include "platform/base/Value.h"
#include "platform/display/Container.h"

/// A button inside a layout of the toolkit, where the game's touch areas can't follow the
/// scrolling. It hears the system's pointer events, so these must be on, and reach it.
class ButtonInLumComponents : public Container {
 public:
  explicit ButtonInLumComponents(Ref<Node> normal) : spriteNormal(std::move(normal)) {}

  Signal<ButtonInLumComponents*> sigTouch;
  Value data;  // whatever the owner attaches

  bool enabled() const { return !isDisabled; }
  void setEnabled(bool enabled);
  /// How far beside the picture a tap still counts. It takes both to have any effect.
  void setPadding(int paddingWidth, int paddingHeight);

  /// Without a second picture, the pressed button is darker. Refresh it after a change.
  Ref<Node> spriteNormal, spriteTouched;
  void refresh();

  /// Of the picture.
  double width() const override { return picture()->width(); }
  double height() const override { return picture()->height(); }

 protected:
  void setUp() override;

  bool isTouched = false, isDisabled = false;

 private:
  const Ref<Node>& picture() const;
  void setTouched(bool touched);
  void updateDisplay();

  Ref<Node> shown_;
  int paddingWidth_ = 0, paddingHeight_ = 0;
  PressTravel travel_;
};
