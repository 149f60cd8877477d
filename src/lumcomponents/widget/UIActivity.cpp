/*
 * Draws a ring of graded spokes and turns it stepwise with a timer. Visibility drives the timer
 * through turn, while setRotate can show the wheel and keep it still.
 */
#include "lumcomponents/widget/UIActivity.h"

#include "lumcomponents/core/Colour.h"
#include "platform/display/Shape.h"

namespace {

constexpr double SpokeInner = 16, SpokeOuter = 40, SpokeThickness = 4;
constexpr int SpokeDarkening = 8;

}  // namespace

UIActivity::UIActivity(Container* parent, double x, double y, bool visible, unsigned colour)
    : firstParent_(parent), firstVisible_(visible), colour_(colour) {
  setPosition(x, y);
}

void UIActivity::setUp() {
  Container::setUp();
  setMouseEnabled(false);
  setMouseChildren(false);
  auto spokes = addChild(make<Shape>());
  for (int i = 1; i <= SPOKES; ++i) {
    // The spokes run anticlockwise: with 12, the third points left and the last points up.
    double angle = 2 * M_PI * i / SPOKES, x = -std::sin(angle), y = -std::cos(angle);
    spokes->line(SpokeThickness, Colour::darken(colour_, -SpokeDarkening * i))
        .moveTo(SpokeInner * x, SpokeInner * y)
        .lineTo(SpokeOuter * x, SpokeOuter * y);
  }
  if (!firstVisible_) setVisible(false);
  // The parent is cleared as it is used, so the wheel is added once.
  if (firstParent_) std::exchange(firstParent_, nullptr)->addChild(Ref(this));
}

void UIActivity::setRotate(bool turning) {
  // Showing it may start the timer, so the caller's choice must come second.
  setVisible(true);
  turn(turning);
}

void UIActivity::turn(bool turning) {
  // Stopping the old timer first keeps two from running together. With 12 spokes, a step is 30
  // degrees.
  Clock::stop(std::exchange(timer_, 0));
  if (!turning) return;
  timer_ = Clock::every(this, INTERVAL / 1000.0,
                        [this] { setRotation(std::fmod(rotation() + 360.0 / SPOKES, 360)); });
}
