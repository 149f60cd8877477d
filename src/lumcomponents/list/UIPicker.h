#pragma once

#include "lumcomponents/list/UIList.h"

/// The tag "picker" in a form: a wheel of values that always comes to rest with one of them under
/// its band. Pickers side by side in "columns" look like one.
///
///     picker->setData({"1月", "2月", "3月"});
///     picker->sigChange().add(this, [=] { month = picker->index() + 1; });
///     picker->setIndex(2, true);   // turns there
///
/// It knows `height` and `cursorHeight`. With `jogable="true"` a tap on a value turns to it.
class UIPicker : public UIList {
 public:
  static constexpr auto CHANGE = "change";
  static constexpr double HEIGHT = 160, SPINNER_CURSOR_HEIGHT = 60;
  static inline double PICKER_DECAY = 0.96;  // the speed that a flight keeps in a tick
  enum class Part : signed char { Upper = -1, Whole = 0, Lower = 1 };

  /// `left` and `right`: that end of it is round.
  UIPicker(Container* parent, const LayoutXml& xml, const Attributes& attributes, bool left = false,
           bool right = false, double pickerHeight = -1, double cursorHeight = -1);

  /// The wheel goes back to the first value. `index` stays until it next comes to rest, unless
  /// there is no such value any more. Two blank rows stand around the values.
  void setFilteredData(ValueList values) override;
  /// Each time that it comes to rest, also on the value that it had.
  Signal<NamedEvent&>& sigChange() { return sigEvent(CHANGE); }
  Value row() const override;
  /// Off: it comes to rest, and turns grey.
  void setScrollEnabled(bool enabled) override;

  /// Whether it stands between its ends, and the scroll position of the nearest value.
  bool snapToCellCondition() const { return sliderY() < offset_ && sliderY() > -maximumSlide_; }
  double snapToCellPosition() const { return nearestValue() * cellHeight_ - offset_; }

  /// Adds its outline at that place to the present fill, in which it makes a hole.
  void drawShape(Shape& shape, double x = 0, double y = 0, Part part = Part::Whole) const;

  double width() const override { return attributes_.width; }
  double height() const override { return pickerHeight_; }
  void layout(const Attributes& attributes) override;
  void drawComponent() override;

 protected:
  void setUp() override;
  void calculateMaximumSlide() override;
  void pressButton(bool show) override;
  void mouseUp(bool cancelled) override;
  void illuminate(int given, bool dispatch, bool show) override;
  double deltaToDecay() const override { return PICKER_DECAY; }
  bool startMovement0() override;
  void stopMovement() override;
  void drawScrollBar() override {}

 private:
  int numValues() const { return std::max(length() - 2, 0); }
  int nearestValue() const;
  void jogPicker();
  void greyRows(bool grey);
  void drawSpinner();

  bool left_, right_;
  double pickerHeight_, cursorHeight_;
  Ref<Shape> spinner_, outline_;
  std::optional<unsigned> labelColour_;  // while the rows are grey
};
