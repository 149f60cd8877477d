/*
 * Makes a list into a wheel that stops with one value under the cursor in its middle.
 * setFilteredData adds a blank record at each end, so value n stands in row n + 1, while index_
 * counts values and not rows. calculateMaximumSlide finds offset_, the slider position that
 * centres the first value, and nearestValue and setIndex rest on it. A drag ends in startMovement0
 * and stopMovement, which settle on a cell and report CHANGE; a tap goes through jogPicker.
 * drawSpinner paints shade and cursor over the rows and draws the mask.
 */
#include "lumcomponents/list/UIPicker.h"

#include "lumcomponents/core/Shading.h"
#include "lumcomponents/text/UILabel.h"
#include "platform/display/Strip.h"
#include "platform/stage/Events.h"

namespace {

constexpr double WheelStopSpeed = 4;
constexpr double WheelCurve = 10, WheelWarp = 3;  // of its round ends
constexpr unsigned SpinnerColour = 0x333333, RailColour = 0xDDDDDD;
constexpr double SpinnerShade = 48 / 255.0;
constexpr unsigned CursorColour = 0x666699, CursorDark = 0x333399, CursorLight = 0xCCCCFF;
constexpr double CursorAlpha = 0.3, CursorShadow = 10;
constexpr unsigned GreyedLight = 0xCCCCCC, GreyedDark = 0x999999;

double sizeOf(std::optional<double> own, double given, double usual) {
  return std::max(own.value_or(given > 0 ? given : usual), 1.0);
}

}  // namespace

UIPicker::UIPicker(Container* parent, const LayoutXml& xml, const Attributes& attributes, bool left,
                   bool right, double pickerHeight, double cursorHeight)
    : UIList(parent, xml, attributes),
      left_(left),
      right_(right),
      pickerHeight_(sizeOf(xml.number("height"), pickerHeight, HEIGHT)),
      cursorHeight_(sizeOf(xml.number("cursorHeight"), cursorHeight, SPINNER_CURSOR_HEIGHT)) {
  attributes_.height = pickerHeight_;
  stopSpeed_ = WheelStopSpeed;
  setPosition(attributes.x, attributes.y);
}

void UIPicker::setUp() {
  UIList::setUp();
  spinner_ = addChild(make<Shape>());
  setMask(outline_ = addChild(make<Shape>()));
  drawSpinner();
  // A page that scrolls would go with the finger in the wheel's place.
  sigPointerDown().add(this, [this](PointerEvent& event) { event.bubbles &= !scrollEnabled(); });
}

// Values.

void UIPicker::setFilteredData(ValueList values) {
  const Value blank = ValueMap{{"label", " "}};
  values.insert(values.begin(), blank);
  values.push_back(blank);
  UIList::setFilteredData(std::move(values));
  if (index_ >= numValues()) index_ = 0;
  setSliderY(offset_);
  // A colour in labelColour_ means that the rows were grey. The new rows aren't, so the mark is
  // dropped and greyRows takes their colour afresh.
  if (std::exchange(labelColour_, std::nullopt)) greyRows(true);
}

Value UIPicker::row() const {
  return index_ >= 0 && index_ < numValues() ? filteredData_[index_ + 1] : Value();
}

void UIPicker::calculateMaximumSlide() {
  UIList::calculateMaximumSlide();
  if (length() == 0) return;
  // The first value is row 1, with its centre 1.5 cells down. For a picker 160 high with cells of
  // 40, offset_ is 20, and 60 + 20 is the middle. With 5 values the slide ends at 4 * 40 - 20 =
  // 140.
  offset_ = pickerHeight_ / 2 - 1.5 * cellHeight_;
  maximumSlide_ = std::max(numValues() - 1, 0) * cellHeight_ - offset_;
}

int UIPicker::nearestValue() const {
  if (cellHeight_ <= 0 || numValues() == 0) return 0;
  // Halfway between two values it is the earlier one.
  double value = std::ceil((offset_ - sliderY()) / cellHeight_ - 0.5);
  return static_cast<int>(std::clamp(value, 0.0, numValues() - 1.0));
}

// Turning.

void UIPicker::pressButton(bool) {
  if (isClassic()) jogPicker();
}

void UIPicker::mouseUp(bool cancelled) {
  UIList::mouseUp(cancelled);
  if (!cancelled && !isClassic() && distance_ < THRESHOLD) jogPicker();
}

void UIPicker::jogPicker() {
  if (!xml_.says("jogable", "true") || !scrollEnabled() || cellHeight_ <= 0) return;
  // From row to value: with cells of 40, y = 130 lies in row 3 and means value 2. The upper blank
  // gives -1 and is ignored; the lower one counts as the last value.
  int tapped = static_cast<int>(std::floor(strip_->pointer().y() / cellHeight_)) - 1;
  if (tapped < 0 || tapped == index_ || numValues() == 0) return;
  endPress();
  setIndex(std::min(tapped, numValues() - 1), true);
}

void UIPicker::illuminate(int given, bool dispatch, bool show) {
  if (given < 0 || given >= numValues()) return;
  // The base counts rows and leaves index_ at given + 1. It is kept from reporting, so that the
  // event goes out only once index_ is a value again.
  UIList::illuminate(given + 1, false, show);
  index_ = given;
  if (dispatch) activate(true);
}

bool UIPicker::startMovement0() {
  if (UIList::startMovement0()) return true;
  // A slider above 0 means the content is pulled down past its top; then the wheel settles even at
  // speed.
  if (std::abs(delta_) >= stopSpeed_ && sliderY() <= 0) return false;
  endSlider_ = -snapToCellPosition();
  return true;
}

void UIPicker::stopMovement() {
  // More than half a unit off, the wheel springs to the cell first, and nothing is reported yet.
  if (std::abs(sliderY() + snapToCellPosition()) > 0.5) return bounceTo(-snapToCellPosition());
  Ref<UIPicker> self(this);  // a listener may clear the tree
  UIList::stopMovement();
  index_ = nearestValue();
  dispatchEvent(CHANGE);
}

void UIPicker::setScrollEnabled(bool enabled) {
  greyRows(!enabled);
  UIList::setScrollEnabled(enabled);
  // The cursor's colours depend on scrollEnabled(), so this comes after the change.
  drawSpinner();
}

void UIPicker::greyRows(bool grey) {
  if (grey == labelColour_.has_value()) return;
  unsigned colour = grey ? GreyedLight : *std::exchange(labelColour_, std::nullopt);
  // The loop ends at the first row that isn't a UILabel, or past the last. The colour is read from
  // the first row before it is overwritten, and later all rows get that one back.
  for (int i = 0; auto* label = dynamic_cast<UILabel*>(rowAt(i)); ++i) {
    if (grey && i == 0) labelColour_ = label->field()->textColor();
    label->field()->setTextColor(colour);
  }
}

// Drawing.

void UIPicker::layout(const Attributes& attributes) {
  Attributes slot = attributes;
  slot.height = pickerHeight_;
  setPosition(slot.x, slot.y);
  UIList::layout(slot);
  drawSpinner();
}

void UIPicker::drawComponent() {
  graphics().clear().fill(Colour::entry(colours_, 0, 0xFFFFFF)).rect(0, 0, width(), height());
}

// Traces the outline clockwise from the top, or from the middle for the lower part. Without left_
// or right_ that side is a straight edge; with it, the top edge stops 16 short, 10 for the curve
// and twice 3 for the warp.
void UIPicker::drawShape(Shape& shape, double x, double y, Part part) const {
  constexpr double C = WheelCurve, P = WheelWarp;
  double right = x + width(), middle = y + height() / 2;
  double bottom = part == Part::Upper ? middle : y + height() - 1;
  double sideEnd = part == Part::Upper ? middle : bottom - C;
  double edgeLeft = left_ ? x + C + 2 * P : x, edgeRight = right_ ? right - C - 2 * P : right;

  if (part == Part::Lower) {
    shape.moveTo(right, middle - 1);
    if (right_) shape.curveTo(right, middle - 1, right - P, sideEnd);
  } else {
    shape.moveTo(edgeLeft, y).lineTo(edgeRight, y);
    if (right_) {
      shape.curveTo(right - 2 * P, y, right - P, y + C);
      shape.curveTo(right + P, middle, right - P, sideEnd);
    }
  }
  right_ ? shape.curveTo(right - 2 * P, bottom, edgeRight, bottom) : shape.lineTo(right, bottom);
  shape.lineTo(edgeLeft, bottom);

  double leftTop = part == Part::Lower ? middle - 1 : y;
  if (!left_) {
    shape.lineTo(x, leftTop);
    return;
  }
  shape.curveTo(x + P, bottom, x + P, sideEnd);
  shape.curveTo(x - P, middle, x + P, part == Part::Lower ? leftTop : y + C);
  if (part != Part::Lower) shape.curveTo(x + P, y, edgeLeft, y);
}

void UIPicker::drawSpinner() {
  if (!spinner_) return;
  double w = width(), h = height(), half = cursorHeight_ / 2;
  double top = h / 2 - half, bottom = h / 2 + half;
  drawShape(outline_->clear().fill(0));

  Shape& shape = spinner_->clear();
  shape.fill(Shading::down(0, h,
                           {{0, SpinnerColour, 1},
                            {SpinnerShade / 2, SpinnerColour, 0.2},
                            {SpinnerShade, SpinnerColour, 0},
                            {1 - SpinnerShade, SpinnerColour, 0},
                            {1 - SpinnerShade / 2, SpinnerColour, 0.2},
                            {1, SpinnerColour, 1}}));
  drawShape(shape.line(1.5, SpinnerColour));
  // The line is switched off here, or the rails and the cursor would be outlined as well.
  shape.line(0, Paint::none())
      .fill(Shading::down(
          0, h, {{0, 0}, {SpinnerShade, RailColour}, {1 - SpinnerShade, RailColour}, {1, 0}}))
      .rect(1, 0, 3, h)
      .rect(w - 3, 0, 3, h);

  if (scrollEnabled()) {
    shape.fill(
        Shading::down(top, half, {{0, CursorLight, CursorAlpha}, {1, CursorColour, CursorAlpha}}));
    shape.rect(0, top, w, half).fill(CursorDark, CursorAlpha).rect(0, h / 2, w, half);
    shape.fill(CursorColour).rect(0, top, w, 1.5).rect(0, bottom - 1, w, 1.5);
  } else {
    shape.fill(GreyedLight, CursorAlpha).rect(0, top, w, half);
    shape.fill(GreyedDark, CursorAlpha).rect(0, h / 2, w, half);
  }
  shape
      .fill(
          Shading::down(bottom, CursorShadow, {{0, SpinnerColour, 1 / 3.0}, {1, SpinnerColour, 0}}))
      .rect(0, bottom, w, CursorShadow);
}
