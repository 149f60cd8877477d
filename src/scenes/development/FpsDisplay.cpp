/*
 * Counts updates and keeps one sample for each full second, from which the average is taken.
 * `start` resets the count and hooks `count` into the update; `end` unhooks it, and the samples
 * stay readable until the next `start`.
 */
#include "scenes/development/FpsDisplay.h"

#include <numeric>

#include "platform/display/Shape.h"
#include "platform/time/Clock.h"
#include "ui/dialog/TamveloDialog.h"
#include "zel/display/text/FTETextFieldBuilder.h"

FpsDisplay::~FpsDisplay() = default;

void FpsDisplay::setUp() {
  ActorSprite::setUp();
  setName("fps");
  addChild(make<Shape>())->fill(0x000000).rect(0, 0, 90, 38);
  text_ = addChild(FTETextFieldBuilder::build("")
                       .width(90)
                       .size(24)
                       .color(0xFFFFFF)
                       .alignCenter()
                       .pos(0, 6)
                       .asFTETextField());
}

void FpsDisplay::start() {
  sampleStart_ = Clock::now();
  frames_ = 0;
  samples_.clear();
  setUpdateFunc(&FpsDisplay::count);
}

void FpsDisplay::count() {
  ++frames_;
  // The frame that reaches 1000 ms closes the sample and is counted in it, so a sample may span
  // slightly more than a second.
  if (qRound64(Clock::now() - sampleStart_) < 1000) return;
  text_->setText(QString::number(frames_) + "fps");
  samples_.push_back(std::exchange(frames_, 0));
  sampleStart_ = Clock::now();
}

double FpsDisplay::getAvearge() const {
  if (samples_.empty()) return std::numeric_limits<double>::quiet_NaN();
  // Starting from 0.0 keeps the sum a double: 58 and 61 give 59.5.
  return std::accumulate(samples_.begin(), samples_.end(), 0.0) /
         static_cast<double>(samples_.size());
}

Future<> FpsDisplay::report() {
  end();
  Future<> closed = TamveloDialog::showAlert("fps", "平均fps: " + QString::number(getAvearge()));
  removeFromParent();
  return closed;
}
