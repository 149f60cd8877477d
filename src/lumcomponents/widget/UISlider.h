#pragma once

#include "lumcomponents/core/LumSprite.h"

/// A knob on a track, from 0 at the left to 1 at the right. Its colours are those of the filled
/// part, of the knob and of the track. In a record it is a number.
class UISlider : public LumSprite {
 public:
  /// At each move of the knob by the finger, and at the end of the drag.
  static constexpr auto CHANGE = "change", COMPLETE = "complete";
  static constexpr double WIDTH = 120;

  UISlider(Container* parent, double x, double y, Colours colours = {}, bool alt = false,
           bool style7 = false);

  double value() const { return value_; }
  /// Nobody hears of it, and it may lie beyond the ends.
  void setValue(double value);
  /// A text that is no number changes nothing.
  void setText(const QString& text);
  void showValue(const Value& value) override;
  void setFixwidth(double width);

  double width() const override { return width_; }
  double height() const override { return 2 * radius_; }
  void drawComponent();
  /// The knob goes back to where the drag began.
  void touchCancel() override;

 protected:
  void setUp() override;

 private:
  void drawKnob();
  void mouseDown();
  void mouseMove();
  void mouseUp(PointerEvent& event);
  void endDrag();
  void changePosition(double x);

  Colours colours_;
  Ref<Container> knob_;
  double width_ = WIDTH, value_ = 0.5, radius_;
  std::optional<double> lastPosition_;  // the knob's when the drag under way began
  bool style7_;
};
