/*
 * Leads the creature through a fixed round of poses that starts over at the end: begin shows the
 * pose of a step, and live moves it and goes on to the next when the time is up.
 */
#include "scenes/title/TitlePomul.h"

#include <iterator>

#include "platform/art/Art.h"

namespace {

// The way covered is seconds times speed: 2 x 50 leads 100 to the right, 4 x -50 leads 200 to the
// left, and the last 2 x 50 makes up the rest.
struct Step {
  const char* action;
  double seconds;
  double speed = 0;  // to the right, in stage units a second
};
/// In the end it stands where it began.
constexpr Step Steps[] = {{"stop_front", 2},     {"yorokobi", 2},     {"stop_front", 3},
                          {"walk_right", 2, 50}, {"stop_front", 2.5}, {"kyorokyoro", 2.7},
                          {"walk_left", 4, -50}, {"stop_front", 1.5}, {"ukiuki", 3},
                          {"walk_right", 2, 50}, {"stop_front", 4}};

}  // namespace

void TitlePomul::setUp() {
  ActorSprite::setUp();
  clip_ = addChild(Art::make<Clip>("chara/pomul.svg"));
  begin(0);
}

void TitlePomul::begin(int step) {
  step_ = step % static_cast<int>(std::size(Steps));
  clip_->gotoAndStop(Steps[step_].action);
  setUpdateFunc(&TitlePomul::live);
}

void TitlePomul::live(double delta) {
  const Step& step = Steps[step_];
  if (updateTime() >= step.seconds) return begin(step_ + 1);
  if (step.speed != 0) clip_->setX(clip_->x() + step.speed * delta);
}

void TitlePomul::play() {
  wakeup();
  clip_->playAll();
  // playAll has set the clip itself going as well; it has to halt again to stay on the frame of
  // its action.
  clip_->stop();
}

void TitlePomul::stop() {
  sleep();
  clip_->stopAll();
}
