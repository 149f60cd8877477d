/*
 * Shows a value as a knob on a track and lets the pointer drag it. setValue places the knob and
 * redraws the track without an event; a drag goes through changePosition, which turns the
 * pointer's x into a value and sends CHANGE. lastPosition_ marks a drag under way and keeps the
 * place to return to if it is cancelled.
 */
#include "lumcomponents/widget/UISlider.h"

#include "lumcomponents/core/Shading.h"
#include "lumcomponents/text/Markup.h"
#include "platform/stage/Stage.h"
#include "platform/window/MouseCursor.h"

namespace {

constexpr double SliderRadius = 14, SliderRadius7 = 16, SmallSliderRadius = 10;
constexpr double TrackHeight = 8, TrackHeight7 = 3;
constexpr double TouchBeyondTrack = 30, FillBeyondKnob = 4;
constexpr unsigned FilledColour = 0x3333CC, TrackColour = 0xAAAAAA;
constexpr unsigned SliderKnobColour = 0xDDDDDD, SliderKnobColour7 = 0xFFFFFF;
constexpr double FarthestValue = 1000;

}  // namespace

UISlider::UISlider(Container* parent, double x, double y, Colours colours, bool alt, bool style7)
    : LumSprite(parent),
      colours_(std::move(colours)),
      radius_(alt      ? SmallSliderRadius
              : style7 ? SliderRadius7
                       : SliderRadius),
      style7_(style7) {
  setPosition(x, y);
}

void UISlider::setUp() {
  LumSprite::setUp();
  // The knob comes first, since setValue moves it and the track's filled part is measured from it.
  drawKnob();
  setValue(value_);
  sigPointerDown().add(this, &UISlider::mouseDown);
}

void UISlider::setValue(double value) {
  value_ = value;
  // At a width of 120 and a radius of 14 the knob has 92 units to travel, so 0.5 puts it at 60. On
  // a track shorter than the knob it stays at the radius.
  knob_->setX(radius_ + value * std::max(width_ - 2 * radius_, 0.0));
  drawComponent();
}

void UISlider::setText(const QString& text) {
  bool isNumber = false;
  double number = text.toDouble(&isNumber);
  // Numbers beyond 1000 either way are ignored, and so is NaN, which fails the comparison.
  if (isNumber && std::abs(number) <= FarthestValue) setValue(number);
}

void UISlider::showValue(const Value& value) {
  setText(Markup::plainText(value));
}

void UISlider::setFixwidth(double width) {
  width_ = width;
  // Setting the same value again moves the knob to its place on the new width.
  setValue(value_);
}

void UISlider::drawKnob() {
  knob_ = addChild(make<Container>());
  knob_->setY(radius_);
  MouseCursor::showHandOver(*knob_);
  Shape& shape = *knob_->addChild(make<Shape>());
  double r = radius_;
  unsigned colour = Colour::entry(colours_, 1, style7_ ? SliderKnobColour7 : SliderKnobColour);
  unsigned rim = Colour::darken(colour);
  if (style7_) {
    shape.fill(Shading::down(-r - 1, 2 * r + 2, {{0, 0, 0.1}, {1, 0, 0.05}})).circle(0, 1, r + 1);
    shape.fill(rim).circle(0, -1, r).fill(colour).circle(0, -1, r - 0.5);
    return;
  }
  shape.fill(rim).circle(0.3, 0.3, r + 1);
  shape.fill(Shading::of(colour, {16, -64}, -r, 2 * r)).circle(0, 0, r);
  shape.fill(Shading::down(-r, 2 * r, {{0, rim}, {0.4, colour}, {1, Colour::lighten(colour, 32)}}))
      .circle(0, 0, r - 1);
}

void UISlider::drawComponent() {
  double height = style7_ ? TrackHeight7 : TrackHeight, top = radius_ - height / 2;
  Shape& shape = graphics().clear();
  // An invisible area reaches 30 units past both ends, so that a knob at the very end is easy to
  // catch: from -30 to 150 at a width of 120.
  shape.fill(0, 0).rect(-TouchBeyondTrack, 0, width_ + 2 * TouchBeyondTrack, 2 * radius_);
  auto drawTrack = [&](unsigned colour, double length) {
    shape.fill(Shading::of(colour, {0, 64, 64}, top, height))
        .roundRect(0, top, length, height, height);
  };
  drawTrack(Colour::entry(colours_, 2, TrackColour), width_);
  // The filled part is drawn over the track and ends 4 units past the knob's centre, hidden under
  // the knob.
  drawTrack(Colour::entry(colours_, 0, FilledColour), knob_->x() + FillBeyondKnob);
}

void UISlider::mouseDown() {
  if (lastPosition_) return;  // a scroller passes the same press on once more
  // The place is kept before mouseMove brings the knob to the pointer, so a cancelled press undoes
  // that jump too.
  lastPosition_ = knob_->x();
  Stage::get().sigPointerMove().add(this, &UISlider::mouseMove);
  Stage::get().sigPointerUp().add(this, &UISlider::mouseUp);
  mouseMove();
}

void UISlider::mouseMove() {
  if (lastPosition_) changePosition(pointer().x());
}

void UISlider::mouseUp(PointerEvent& event) {
  // A cancelled drag is taken back and sends no COMPLETE.
  if (event.cancelled || !lastPosition_) return touchCancel();
  endDrag();
  dispatchEvent(COMPLETE);
}

void UISlider::touchCancel() {
  if (std::optional<double> before = lastPosition_) {
    // endDrag clears lastPosition_, hence the copy in before. The way back sends CHANGE once more,
    // so listeners can follow it.
    endDrag();
    changePosition(*before);
  }
}

void UISlider::endDrag() {
  lastPosition_.reset();
  Stage::get().sigPointerMove().remove(this, &UISlider::mouseMove);
  Stage::get().sigPointerUp().remove(this, &UISlider::mouseUp);
}

void UISlider::changePosition(double x) {
  double way = width_ - 2 * radius_;
  // This reverses the sum in setValue: with 92 units to travel, an x of 37 gives (37 - 14) / 92 =
  // 0.25. The clamp holds the knob on the track, and a track without room gives 0.
  setValue(way > 0 ? std::clamp((x - radius_) / way, 0.0, 1.0) : 0);
  dispatchEvent(CHANGE);
}
