/*
 * Works out the last frame of a clip's present label and checks on each update whether the clip
 * has got there or beyond.
 */
#include "scenes/room/CharaClipObserver.h"

#include <algorithm>

#include "zel/core/Priority.h"

void CharaClipObserver::setUp() {
  InvisibleActor::setUp();
  setPriority(Priority::CHARA_MOVIECLIP_OBSERVER);
}

void CharaClipObserver::startObserve(Ref<Clip> clip) {
  clip_ = std::move(clip);
  label_ = clip_->currentLabel();
  const auto& labels = clip_->currentLabels();
  auto next = std::find_if(labels.begin(), labels.end(),
                           [&](auto& label) { return label.frame > clip_->currentFrame(); });
  // A label followed by one on frame 21 ends on 20; the last label ends with the clip.
  endFrame_ = next == labels.end() ? clip_->totalFrames() : next->frame - 1;
  setUpdateFunc(&CharaClipObserver::check);
  if (clip_->currentFrame() == endFrame_) sigEndOfLabel.dispatch();
}

void CharaClipObserver::stopObserve() {
  clearUpdateFunc();
  sigEndOfLabel.removeAll();
  clip_ = nullptr;
}

void CharaClipObserver::check() {
  bool ranOn = clip_->currentLabel() != label_;
  // An overrun clip is set back before the listeners hear of the end.
  if (ranOn) clip_->gotoAndStop(endFrame_);
  if (ranOn || clip_->currentFrame() == endFrame_) sigEndOfLabel.dispatch();
}
