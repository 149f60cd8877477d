/*
 * Moves a clip by adding up the time of each update and spending it frame by frame, so one update
 * may pass several frames or none. Steps, jumps and loops end in tellLabel, which reports a label
 * only when it differs from that of the frame before.
 */
#include "zel/display/MovieClipContainer.h"

#include <algorithm>

#include "zel/util/MovieClipUtil.h"

void MovieClipContainer::setUp() {
  StagedActor::setUp();
  addChild(mc_);
  mc_->stop();
}

void MovieClipContainer::changeFps(int fps) {
  fps_ = fps;
  elapsed_ = 0;
}

void MovieClipContainer::play() {
  playing_ = true;
  elapsed_ = 0;
  MovieClipUtil::playAllMovieClips(*mc_);
}

void MovieClipContainer::stop() {
  playing_ = false;
  MovieClipUtil::stopAllMovieClips(*mc_);
}

void MovieClipContainer::gotoAndPlay(int frame) {
  playing_ = true;
  elapsed_ = 0;
  jump(frame);
}

void MovieClipContainer::gotoAndStop(int frame) {
  playing_ = false;
  jump(frame);
}

void MovieClipContainer::jump(int frame) {
  mc_->gotoAndStop(frame);
  MovieClipUtil::stopAllMovieClips(*mc_);
  tellLabel();
}

void MovieClipContainer::nextFrame() {
  elapsed_ -= secondsPerFrame();
  mc_->nextFrame();
  for (const Ref<Clip>& inner : MovieClipUtil::getChildrenMC(*mc_)) {
    MovieClipUtil::nextFrameWithLoop(*inner);
  }
  tellLabel();
}

void MovieClipContainer::loop() {
  auto before = MovieClipUtil::getChildrenMC(*mc_);
  mc_->gotoAndStop(1);
  for (const Ref<Clip>& inner : MovieClipUtil::getChildrenMC(*mc_)) {
    inner->stop();
    // Inner clips that were there before the jump to frame 1 are wound back; those that it brought
    // in are only stopped.
    if (std::find(before.begin(), before.end(), inner) != before.end()) inner->gotoAndStop(1);
  }
  playing_ = true;
  elapsed_ = 0;
  tellLabel();
}

void MovieClipContainer::tellLabel() {
  QString label = mc_->currentLabel();
  // Empty labels are remembered too, so a label is told again after a frame without one.
  QString last = std::exchange(lastLabel_, label);
  if (!label.isEmpty() && label != last) sigFrameLabel.dispatch(label);
}

void MovieClipContainer::update(double delta) {
  if (playing_) elapsed_ += delta;
  // At 24 fps a frame counts as 1/25 s, so an update of 0.1 s moves two frames and keeps 0.02 s
  // for the next.
  while (playing_ && elapsed_ >= secondsPerFrame()) {
    if (currentFrame() < totalFrames()) {
      nextFrame();
      continue;
    }
    // Told once: no time will make up for this until someone plays the clip again.
    if (!isLoop) elapsed_ = -std::numeric_limits<double>::infinity();
    sigComplete.dispatch();
    if (isLoop) loop();
  }
  Actor::update(delta);
}
