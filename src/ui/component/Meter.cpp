/*
 * Shows a value as the horizontal scale of the gauge and in the texts attached to it. A new value
 * is drawn at once or waits for a refresh, depending on `immediatelyReflect`. `fillAtOnce` and
 * `slide` both raise `slides_`, and a running slide that finds a newer number there no longer
 * moves the gauge.
 */
#include "ui/component/Meter.h"

#include <algorithm>
#include <cmath>

#include "async/Futures.h"
#include "async/Tween.h"
#include "platform/art/Art.h"
#include "service/UserDataService.h"

namespace {
const bool knowsMeter = Art::addClass<Meter>("Meter");
}

void Meter::initialize(int value, int maximum) {
  // Set before the value, which may be drawn against it at once.
  max = maximum;
  setValue(value);
  viewValue_ = value;
}

void Meter::follow(int UserData::* value) {
  auto read = [this, value] {
    const UserData& player = *UserData::viewer();
    initialize(player.*value, 100);
  };
  read();
  $userData().sigCatchUp.add(this, read);
}

void Meter::setValue(int value) {
  value_ = value;
  if (!immediatelyReflect) return;
  refreshTexts();
  fillAtOnce();
}

void Meter::setDisableCauseMax(bool isMax) {
  // "MAX" is written only when the state begins; until it ends, `refreshTexts` leaves the texts
  // alone. Ending it brings the numbers back.
  bool begins = isMax && !isMax_;
  isMax_ = isMax;
  if (!begins) return refreshTexts();
  for (const Ref<Text>& text : texts_) text->setText("MAX");
}

void Meter::refreshTexts() {
  if (isMax_) return;
  for (const Ref<Text>& text : texts_)
    text->setText(QStringLiteral("%1 / %2").arg(value_).arg(max));
}

double Meter::target() const {
  // Without a maximum, a value above 0 counts as full, which also avoids a division by zero.
  if (max == 0) return value_ > 0 ? scaleFactor : 0;
  return static_cast<double>(value_) / max * scaleFactor;
}

void Meter::fillAtOnce() {
  ++slides_;
  // A value of 150 out of 100 is held at a full gauge.
  setScaleX(std::clamp(target() / scaleFactor, 0., 1.) * scaleFactor);
  viewValue_ = value_;
}

/// A later one takes over from where this one stands; both come to their end.
Future<> Meter::slide(double to, double seconds) {
  int mine = ++slides_;
  double from = scaleX();
  auto step = [=, this](double t) {
    if (mine == slides_) setScaleX(from + (to - from) * t);
  };
  return Tween::run(this, seconds, step)->done();
}

Future<> Meter::refresh(bool animate, double seconds) {
  refreshTexts();
  if (!animate) {
    fillAtOnce();
    return Futures::success();
  }
  viewValue_ = value_;
  double to = target();
  // At the default `timeFactor` of 2, the way from 0.25 to 0.75 takes 0.25 seconds.
  return slide(to, seconds == -1 ? std::abs(to - scaleX()) / timeFactor : seconds);
}

Future<> Meter::forcedIncreaseRefresh(bool animate) {
  double to = target();
  if (!animate || to >= scaleX()) return refresh(animate);
  refreshTexts();
  viewValue_ = value_;
  auto full = slide(1, std::abs(1 - scaleX()) / timeFactor);
  // From 0.8 to a target of 0.3 the gauge runs to 1, drops to 0 and fills to 0.3. `mine` is read
  // after `slide` has raised the counter, so it is the number of that first run.
  return full.chain(this, [=, this, mine = slides_]() -> Future<> {
    if (mine != slides_) return Futures::success();  // a newer value has taken over
    setScaleX(0);
    return slide(to, std::abs(to) / timeFactor);
  });
}
