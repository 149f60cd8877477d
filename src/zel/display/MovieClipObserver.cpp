/*
 * Looks at a clip once per update, compares its frame and label with those of the last look, and
 * signals what it finds. simpleObserve turns this into a future with an observer of its own, which
 * it takes away when the wait ends either way.
 */
#include "zel/display/MovieClipObserver.h"

#include "zel/core/Director.h"

void MovieClipObserver::startObserve(Ref<Clip> clip, int frame) {
  target_ = std::move(clip);
  // The label that the clip already has at the start is not reported.
  lastLabel_ = target_ ? target_->currentLabel() : QString();
  frame_ = frame;
  setUpdateFunc(&MovieClipObserver::check);
}

void MovieClipObserver::stopObserve() {
  clearUpdateFunc();
  sigCompletePlay.removeAll();
  sigChangeLabel.removeAll();
}

void MovieClipObserver::check() {
  if (!target_) return clearUpdateFunc();
  Ref<Clip> clip = target_;  // a listener may start another wait
  int frame = clip->currentFrame();
  QString label = clip->currentLabel();
  int last = std::exchange(lastFrame_, frame);
  if (frame == clip->totalFrames() || frame == last) sigCompletePlay.dispatch();
  if (!label.isEmpty() && label != lastLabel_) {
    lastLabel_ = label;
    sigChangeLabel.dispatch(label);
  }
  if (frame == frame_) sigReachFrame.dispatch(frame);
}

Future<> MovieClipObserver::simpleObserve(const Ref<Clip>& clip, int frame, int count) {
  Completer<> done;
  auto observer = make<MovieClipObserver>();
  // A plain pointer, as the observer's own listeners hold this closure and a Ref would keep it
  // alive through itself.
  auto end = [observer = observer.get()] {
    observer->stopObserve();
    Director::removeActor(observer);
    observer->dispose();
  };
  auto reached = [=]() mutable {
    // With a count of 3 the first two reports leave 2 and 1; the third reaches 0 and completes.
    if (--count > 0) return;
    end();
    done.complete();
  };
  if (frame == -1) {
    observer->sigCompletePlay.add(observer.get(), reached);
  } else {
    observer->sigReachFrame.add(observer.get(), reached);
  }
  clip->sigRemovedFromStage().addOnce(observer.get(), [=] {
    end();
    done.completeError(Error(Error::Kind::Cancelled, "the clip has left the stage"));
  });
  observer->startObserve(clip, frame);
  Director::addActor(observer);
  return done.future();
}
