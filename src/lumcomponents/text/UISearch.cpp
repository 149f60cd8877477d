/*
 * Draws a search bar in two layers around a text field and empties the field on request. The base
 * layer shows through a window cut into the frame above it, and the text lies between the
 * magnifier and the right end. A change of width or layout runs through setFixwidth, which moves
 * the clear button and redraws both layers.
 */
#include "lumcomponents/text/UISearch.h"

#include "lumcomponents/UI.h"
#include "lumcomponents/core/Shading.h"
#include "platform/stage/Events.h"

static const bool hasSearchTag = UI::extend<UISearch>("search");

namespace {

constexpr double WindowInset = 10, WindowHeight = 25, WindowCurve7 = 10;
constexpr double WindowTop = (UISearch::HEIGHT - WindowHeight) / 2;
constexpr double IconInset = 22.5, SearchFieldX = 35;
constexpr double ClearRadius = 9, CrossArm = 6;
constexpr double LineBelowBar = 2;

}  // namespace

UISearch::UISearch(Container* parent, const LayoutXml& xml, const Attributes& attributes)
    : UIInput(parent, attributes.x, attributes.y, xml.text(), attributes.backgroundColours,
              xml.says("alt", "true")),
      hasClearButton_(xml.says("clearButton", "true")) {
  // These fields belong to the base class, so they are assigned here. The width is stored without
  // setFixwidth, because drawOutline needs over_, which setUp makes.
  attributes_ = attributes;
  fixwidth_ = attributes.width;
}

void UISearch::setUp() {
  // The frame and the clear button must exist before the base sets itself up: drawOutline uses
  // over_ unchecked and leaves room for clear_ only if it is there.
  over_ = addChild(make<Shape>());
  if (hasClearButton_) makeClearButton();
  UIInput::setUp();
}

unsigned UISearch::fieldColour() const {
  return Colour::entry(colours_, 1, 0xFFFFFF);
}

unsigned UISearch::iconColour() const {
  return Colour::entry(colours_, 2, 0x999999);
}

void UISearch::makeClearButton() {
  clear_ = addChild(make<Container>());
  clear_->setName("clearButton");
  // The turn by 45 degrees makes a cross of the upright plus drawn below.
  clear_->setRotation(45);
  Shape& shape = *clear_->addChild(make<Shape>());
  // The invisible circle of radius 18 widens the area that can be pressed around the visible one
  // of radius 9.
  shape.fill(0, 0).circle(0, 0, 2 * ClearRadius).fill(iconColour()).circle(0, 0, ClearRadius);
  // The upright bar comes in two halves, from -6 to -1 and from 1 to 6, so that it doesn't overlap
  // the level bar; overlapping shapes in one fill can cut holes.
  shape.fill(fieldColour())
      .rect(-1, -CrossArm, 2, CrossArm - 1)
      .rect(-1, 1, 2, CrossArm - 1)
      .rect(-CrossArm, -1, 2 * CrossArm, 2);
  clear_->sigPointerUp().add(this, [this] {
    setText({});
    focus();
    dispatchEvent(TEXT_INPUT);
  });
}

void UISearch::setFixwidth(double width) {
  attributes_.width = fixwidth_ = width;
  if (clear_) clear_->setPosition(width - IconInset, HEIGHT / 2);
  drawOutline();
}

void UISearch::layout(const Attributes& attributes) {
  UIInput::layout(attributes);
  setFixwidth(attributes.width);
}

double UISearch::height() const {
  // The 2 extra units are the line that drawOutline puts below a shaded, framed bar.
  return attributes_.style7 || alt_ ? HEIGHT : HEIGHT + LineBelowBar;
}

void UISearch::drawOutline() {
  bool isFlat = attributes_.style7;
  double w = fixwidth_, window = w - 2 * WindowInset, curve = isFlat ? WindowCurve7 : WindowHeight;
  unsigned colour = Colour::entry(colours_, 0, attributes_.colour);

  over_->clear();
  if (!alt_) {
    // The round rectangle inside the full one leaves the window open. At a width of 300 it runs
    // from 10 to 290.
    over_->fill(isFlat ? Paint::solid(colour) : Shading::of(colour, {64, -64}, 0, HEIGHT))
        .rect(0, 0, w, HEIGHT)
        .roundRect(WindowInset, WindowTop, window, WindowHeight, curve);
  }
  if (!alt_ && !isFlat) {
    over_->fill(Colour::lighten(colour, 64)).rect(0, 0, w, 1);
    over_->fill(Colour::darken(colour)).rect(0, HEIGHT, w, LineBelowBar);
  }
  over_->fill(Paint::none()).line(2, iconColour());
  over_->circle(IconInset, 19, 6).moveTo(27.5, 24).lineTo(30.5, 27);

  // Seen through the window, the darker base is a shadow along its top and left.
  graphics()
      .clear()
      .fill(isFlat ? fieldColour() : Colour::darken(colour))
      .rect(0, 0, w, HEIGHT)
      .fill(fieldColour())
      .roundRect(WindowInset + 1, WindowTop + 1, window, WindowHeight, curve);

  label_->setPosition(SearchFieldX, WindowTop + 1);
  // The device's field would take the presses that are meant for the clear button.
  double rightEnd = clear_ ? IconInset + 2 * ClearRadius : (alt_ ? 2 : 1) * WindowInset;
  // At a width of 300 with a clear button, the field is 300 - 35 - 40.5 = 224.5 wide and ends at
  // 259.5, just where the button's invisible circle begins.
  label_->setFixwidth(w - SearchFieldX - rightEnd);
}
