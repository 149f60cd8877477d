/*
 * Draws an on/off switch whose look follows one number, the knob's position from 0 to 1, and
 * changes it by tap or drag. A press collects moves until the release, where onUp chooses the new
 * state or keeps the old one. The animation then brings the knob from where it stands to the side
 * of state_.
 */
#include "lumcomponents/widget/UISwitch.h"

#include "lumcomponents/UI.h"
#include "lumcomponents/text/Markup.h"

namespace {

constexpr unsigned OnColour = 0x4CD263, OffColour = 0xFFFFFF, OutlineColour = 0xDDDDDD,
                   ShadowColour = 0x000000, KnobColour = 0xFFFFFF;
constexpr double ShadowAlpha = 0.1, ShadowOffset = 4;
constexpr double KnobRadius = 28, KnobWay = 46, Rim = 1.5;
constexpr double LongestKnobStep = 0.1;
constexpr double DragLimit = 28;
constexpr int AnimationSteps = 16;
constexpr double AnimationInterval = 0.032;

unsigned colourBetween(unsigned from, unsigned to, double share) {
  // Mixes one byte of the two colours. Halfway from 0xDDDDDD to 0x4CD263 the result is 0x94D7A0.
  auto part = [&](int shift) {
    return std::lerp(1.0 * Colour::byte(from, shift), 1.0 * Colour::byte(to, shift), share);
  };
  return unsigned(part(16)) << 16 | unsigned(part(8)) << 8 | unsigned(std::lround(part(0)));
}

}  // namespace

void UISwitch::setUp() {
  LumSprite::setUp();
  sigPointerDown().add(this, &UISwitch::onDown);
  setState(xml_.says("state", "true"));
}

void UISwitch::setState(bool on) {
  state_ = on;
  drawComponent();
}

void UISwitch::showValue(const Value& value) {
  setText(Markup::plainText(value));
}

unsigned UISwitch::colourOf(LayoutXml::Name attribute, unsigned usual) const {
  return xml_.has(attribute) ? UI::toColourValue(xml_[attribute]) : usual;
}

void UISwitch::draw(double position) {
  // The position is kept because onMove and the animation go on from it.
  knob_ = position;
  unsigned track = colourBetween(colourOf("outlineColour", OutlineColour),
                                 colourOf("onColour", OnColour), position);
  Shape& shape = graphics().clear().fill(track).roundRect(0, 0, WIDTH, HEIGHT, HEIGHT);
  if (position < 1) {
    // The inner plate covers all but a thin rim when off and shrinks towards the middle as the
    // knob moves, until at 1 the track's colour fills the whole.
    QSizeF inner = QSizeF(WIDTH - 2 * Rim, HEIGHT - 2 * Rim) * (1 - position);
    shape.fill(colourOf("offColour", OffColour))
        .roundRect((WIDTH - inner.width()) / 2, (HEIGHT - inner.height()) / 2, inner.width(),
                   inner.height(), HEIGHT - 2);
  }

  // The knob's centre runs from 29 when off to 75 when on.
  double x = position * KnobWay + 1 + KnobRadius, outer = KnobRadius + 1;
  unsigned shadow = colourOf("shadowColour", ShadowColour);
  shape
      .fill(Paint::linear({0, -outer}, {0, outer},
                          {{0, shadow, ShadowAlpha}, {1, shadow, ShadowAlpha / 2}}))
      .circle(x, outer + 1 + ShadowOffset, outer);
  shape.fill(colourOf("sliderColour", KnobColour))
      .line(1, Colour::darken(track, -32))
      .circle(x, outer, KnobRadius);
}

void UISwitch::onDown() {
  // A press that is passed on a second time must not start the drag again.
  if (std::exchange(ready_, true)) return;
  dragged_ = 0;
  travel_.begin();
  Stage::get().sigPointerMove().add(this, &UISwitch::onMove);
  Stage::get().sigPointerUp().add(this, &UISwitch::onUp);
}

void UISwitch::onMove() {
  if (!ready_) return;
  travel_.follow();
  double target = std::clamp((pointer().x() - KnobRadius) / (WIDTH - 2 * KnobRadius), 0.0, 1.0);
  // The knob follows by at most 0.1 for one move, however far the pointer has jumped.
  draw(std::clamp(target, knob_ - LongestKnobStep, knob_ + LongestKnobStep));
  // This adds up the knob's positions: held at 1, it passes the limit of 28 at the 29th move.
  dragged_ += knob_;
}

void UISwitch::onUp(PointerEvent& event) {
  if (!std::exchange(ready_, false)) return;
  Stage::get().sigPointerMove().remove(this, &UISwitch::onMove);
  Stage::get().sigPointerUp().remove(this, &UISwitch::onUp);
  travel_.follow();
  // A cancelled press or a scroll brings the knob back to the old state and sends no CHANGE.
  if (event.cancelled || travel_.hasScrolled()) return animate();
  // Past the limit, the side nearer to the knob decides. Below it the press counts as a tap and
  // flips the state.
  settle(dragged_ > DragLimit ? knob_ > 0.5 : !state_);
}

void UISwitch::settle(bool on) {
  // The state is set first, as the animation reads it at its steps and listeners may ask for it.
  state_ = on;
  animate();
  dispatchEvent(CHANGE);
}

void UISwitch::animate() {
  Clock::stop(animation_);
  auto step = [this, tick = 0]() mutable {
    // The share grows from 2/16 and reaches 1 at the 15th step. It applies to the way still left:
    // from 0 to 1 the knob goes to 0.125, then to about 0.29.
    double share = std::min((++tick + 1.0) / AnimationSteps, 1.0);
    draw(std::lerp(knob_, state_ ? 1.0 : 0.0, share));
  };
  animation_ = Clock::every(this, AnimationInterval, step, AnimationSteps);
}
