/*
 * Draws a button as a pointed body or as flat text with a chevron, all in one shape with the label
 * on top. Changes of text, colour, arrow or width end in drawButton(), which clears that shape and
 * traces it anew from the current fields. A press redraws it lighter until the pointer is released
 * anywhere on the stage.
 */
#include "lumcomponents/navigation/UIBackButton.h"

#include "lumcomponents/core/Shading.h"
#include "platform/display/Shape.h"
#include "platform/stage/Stage.h"
#include "platform/window/MouseCursor.h"

namespace {

constexpr unsigned FlatButtonColour = 0x0B79EC;
constexpr double SensorHeight = 46, BodyTop = 6, BodyHeight = 33;
constexpr double PointDepth = 10, BodyCorner = 5, BackLabelInset = 12;

}  // namespace

UIBackButton::UIBackButton(Container* parent, double x, double y, QString text, unsigned colour,
                           Look look)
    : firstParent_(parent),
      firstText_(std::move(text)),
      colour_(look.classic ? colour : FlatButtonColour),
      look_(look) {
  setPosition(x, y);
}

UIBackButton::~UIBackButton() = default;

void UIBackButton::setUp() {
  Container::setUp();
  std::exchange(firstParent_, nullptr)->addChild(Ref(this));
  shape_ = addChild(make<Shape>());
  label_ = make<UILabel>(this, BackLabelInset, BackLabelInset, QString(),
                         TextFormat{.font = "Arial", .size = 14, .color = 0xFFFFFF});
  // Shape and label must both exist by now, because setText() redraws at once.
  setText(std::exchange(firstText_, {}));
  sigPointerDown().add(this, &UIBackButton::mouseDown);
  MouseCursor::showHandOver(*this);
}

void UIBackButton::setText(const QString& text) {
  look_.classic ? label_->setXmlText(text) : label_->setText(text);
  drawButton();
}

void UIBackButton::setColour(unsigned colour) {
  colour_ = colour;
  drawButton();
}

void UIBackButton::setArrow(bool arrow) {
  look_.arrow = arrow;
  drawButton();
}

void UIBackButton::setFixwidth(double width) {
  fixwidth_ = width;
  if (!look_.classic && !look_.arrow) label_->centreInOwnWidth();
  drawButton();
}

double UIBackButton::width() const {
  return fixwidth_ >= 0 ? fixwidth_ : label_->width() + 30;
}

double UIBackButton::height() const {
  return SensorHeight;
}

void UIBackButton::mouseDown() {
  Stage::get().sigPointerUp().add(this, &UIBackButton::mouseUp);
  drawButton(true);
}

void UIBackButton::mouseUp() {
  Stage::get().sigPointerUp().remove(this, &UIBackButton::mouseUp);
  drawButton();
}

void UIBackButton::drawButton(bool pressed) {
  // The press area goes in first, taller than what is drawn on it, and agrees with width() and
  // height().
  shape_->clear().fill(0, 0).rect(0, 0, width(), SensorHeight);
  unsigned colour = Colour::lighten(colour_, pressed ? 32 : 0);
  look_.classic ? drawBody(colour) : drawFlat(colour);
}

void UIBackButton::drawBody(unsigned colour) {
  // The body grows in steps of 8: a label 50 wide gives round(70 / 8) * 8 + 2 = 74. It is at most
  // 26 wider than the label, so it stays inside the press area's 30 unless a fixed width is set.
  double body = std::round((label_->width() + 20) / 8) * 8 + 2, left = look_.forward ? 0 : 2;
  shape_->fill(Colour::darken(colour));
  traceArrow(left, BodyTop, body, BodyHeight);
  shape_->fill(Shading::of(colour, {16, -64, -64}, 0, BodyHeight));
  traceArrow(left + 1, BodyTop + 1, body - 2, BodyHeight - 2);
  // Centred, then moved away from the point: 12 + 4 = 16 for that label when pointing back, 12 - 3
  // = 9 forward.
  label_->setX((body - label_->width()) / 2 + (look_.forward ? -3 : 4));
}

// One path serves both directions, as at() mirrors it: with left 0 and width 74, at(0) is 74
// forward and 0 back.
void UIBackButton::traceArrow(double left, double top, double width, double height) {
  // Lengths are counted from the point towards the blunt end.
  auto at = [&](double length) { return look_.forward ? left + width - length : left + length; };
  double bottom = top + height, slant = look_.forward ? 0 : ADJUSTMENT;
  shape_->moveTo(at(0), top + height / 2)
      .lineTo(at(PointDepth / 2), top + height / 4)
      .curveTo(at(PointDepth), top, at(PointDepth + BodyCorner), top)
      .lineTo(at(width - BodyCorner), top)
      .curveTo(at(width), top, at(width), top + BodyCorner)
      .lineTo(at(width) + slant, bottom - BodyCorner)
      .curveTo(at(width), bottom, at(width - BodyCorner), bottom)
      .lineTo(at(PointDepth + BodyCorner), bottom)
      .curveTo(at(PointDepth), bottom, at(PointDepth / 2), bottom - height / 4)
      .lineTo(at(0), top + height / 2);
}

void UIBackButton::drawFlat(unsigned colour) {
  label_->field()->setTextColor(colour);
  if (!look_.arrow) {
    return label_->setX(fixwidth_ >= 0 ? (fixwidth_ - label_->width()) / 2 : BackLabelInset);
  }
  // For a label 50 wide the forward tip is at 74 and its ends at 64; pointing back, the tip is at
  // 8 and the ends at 18.
  double point = look_.forward ? label_->width() + 24 : 8;
  double ends = point + (look_.forward ? -PointDepth : PointDepth);
  shape_->fill(Paint::none()).line(3, colour).moveTo(ends, 12).lineTo(point, 22).lineTo(ends, 32);
  label_->setX(look_.forward ? 8 : 24);
}
