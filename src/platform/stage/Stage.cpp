/*
 * Turns touches, mouse moves and keys into events for the shown tree, and sends out the signals of
 * a frame. A touch goes to the listeners of `sigTouch` first; what they leave goes on to `point`,
 * which looks up the node under the pointer and tells it. `finger_` holds the pointer's finger
 * even when the tree hears nothing of it, while `pressed_` is on only between a down that the tree
 * is told of and its end. `cancelPress` closes a press that gets no regular end.
 */
#include "platform/stage/Stage.h"

#include "platform/ads/PracticeAdPanel.h"
#include "platform/base/ClassInfo.h"
#include "platform/base/Guard.h"
#include "platform/time/Clock.h"

Stage& Stage::get() {
  static Ref<Stage> stage = make<Stage>();
  return *stage;
}

void Stage::setUp() {
  setName("stage");
  tellAddedToStage();
  Clock::every(this, 1.0 / FrameRate, &Stage::runFrame, 0, 0);
}

void Stage::runFrame() {
  // The count goes up first, so listeners in the first frame read 1 from `frame()`.
  ++frame_;
  sigClips.dispatch();
  sigUpdate.dispatch();
  sigFrame.dispatch();
  if (active_) sigDrawn.dispatch();
}

void Stage::setScreen(const Screen& screen) {
  if (screen == screen_) return;
  screen_ = screen;
  sigResized.dispatch();
}

void Stage::setInFront(bool inFront) {
  if (inFront == inFront_) return;
  inFront_ = inFront;
  (inFront ? sigReturn : sigLeave).dispatch();
}

void Stage::setActive(bool active) {
  if (active == active_) return;
  active_ = active;
  if (!active) breakOffTouch();  // its end would be lost
  (active ? sigActivate : sigDeactivate).dispatch();
}

void Stage::touch(TouchEvent& event) {
  using Phase = TouchEvent::Phase;
  using Type = PointerEvent::Type;
  if (PracticeAdPanel::take(event)) return;
  // With finger 0 held, finger 1 becomes the pointer only if its begin says `alone`: then 0 can't
  // still be down.
  if (event.phase == Phase::Begin && (!finger_ || event.alone || event.id == finger_)) {
    cancelPress(event.time);  // its end was lost
    finger_ = event.id;
  }
  bool isPointer = event.id == finger_;
  if (isPointer) pointerPlace_ = event.stage;
  bool endsPress = isPointer && event.phase == Phase::End && pointerEvents_ && pressed_;
  // Looked up before the listeners run, as they may change what lies there. The comparison below
  // then leaves such an end to `cancelPress`, without a click.
  Ref<Node> under(endsPress ? &pointerTarget(pointerPlace_) : nullptr);
  sigTouch.dispatchUntil([&] { return event.isStopped(); }, event);
  // `breakOffTouch` in a listener calls this method again and empties `finger_`, and an empty one
  // equals no id.
  if (!isPointer || event.id != finger_) return;  // it may have been broken off meanwhile
  // What opens under the finger must not take the end of a touch for a tap of its own.
  bool isKnown = event.phase == Phase::Begin || pressed_;
  if (under && under.get() != &pointerTarget(pointerPlace_)) isKnown = false;
  if (pointerEvents_ && isKnown && !event.isStopped() && event.phase != Phase::Cancel) {
    point(event.phase == Phase::Begin ? Type::Down
          : event.phase == Phase::End ? Type::Up
                                      : Type::Move,
          event.time);
  }
  if (event.phase == Phase::End || event.phase == Phase::Cancel) {
    finger_.reset();
    cancelPress(event.time);  // unless the tree has just heard its end
  }
}

void Stage::breakOffTouch() {
  if (!finger_) return;
  TouchEvent event;
  event.id = *finger_;
  event.phase = TouchEvent::Phase::Cancel;
  event.stage = pointerPlace_;
  event.time = Clock::now();
  touch(event);
}

void Stage::hover(QPointF place, double time) {
  if (finger_) return;
  pointerPlace_ = place;
  if (pointerEvents_) point(PointerEvent::Type::Move, time);
}

void Stage::turnWheel(QPointF place, double down) {
  if (pointerEvents_ && !finger_) pointerTarget(place).bubbleEvent(NamedEvent::Wheel, down);
}

Node& Stage::pointerTarget(QPointF place) {
  Node* target = nullptr;
  Guard::run("pointer", [&] { target = static_cast<Node*>(this)->hit(place).target; });
  return target ? *target : *this;
}

PointerEvent Stage::pointerEvent(PointerEvent::Type type, double time) const {
  PointerEvent event;
  event.type = type;
  event.stage = pointerPlace_;
  event.time = time;
  event.pressed = pressed_;
  return event;
}

void Stage::sendPointer(PointerEvent::Type type, Node& target) {
  PointerEvent event = pointerEvent(type, Clock::now());
  target.tell(event);
}

// Swaps in the node now under the pointer and sends the old one an out before the event itself.
// Pressed on A, moved to B and lifted there: A hears down and out, B move and up, and neither a
// click, since `pressedOn_` is still A.
void Stage::point(PointerEvent::Type type, double time) {
  using Type = PointerEvent::Type;
  auto send = [&](Type what, Node& target) {
    PointerEvent event = pointerEvent(what, time);
    target.tell(event);
  };
  Ref<Node> target(&pointerTarget(pointerPlace_));
  Ref<Node> before = std::exchange(under_, target).lock();
  if (before && before != target) send(Type::Out, *before);
  if (type == Type::Down) {
    pressed_ = true;
    pressedOn_ = target;
    // Done before the down is sent, so that a listener of it can set a new focus that lasts.
    if (focus_ && !focus_->holds(target.get())) setFocus(nullptr);
  }
  if (type == Type::Up) pressed_ = false;
  send(type, *target);
  if (type == Type::Up && pressedOn_.get() == target.get()) send(Type::Click, *target);
}

// `pressed_` is cleared before anyone is told, so a call from a listener ends here and no press is
// cancelled twice. The node under the pointer is sent the out, the stage the up.
void Stage::cancelPress(double time) {
  if (!std::exchange(pressed_, false)) return;
  if (Ref<Node> before = std::exchange(under_, {}).lock()) {
    PointerEvent out = pointerEvent(PointerEvent::Type::Out, time);
    before->tell(out);
  }
  PointerEvent up = pointerEvent(PointerEvent::Type::Up, time);
  up.cancelled = true;
  tell(up);
}

void Stage::press(KeyEvent& event, bool down) {
  if (PracticeAdPanel::isOpen()) return event.preventDefault();
  if (down) {
    sigKeyDown.dispatchUntil([&] { return event.isStopped(); }, event);
  } else if (focus_) {
    focus_->tell(event);
  }
}

void Stage::setFocus(Ref<Node> node) {
  if (node == focus_ || (node && !node->isOnStage())) return;
  // `focus_` is already empty when the focus-out is heard, so a listener's own call can't send it
  // for the same node again.
  if (Ref<Node> before = std::exchange(focus_, nullptr)) {
    before->hasFocus_ = false;
    before->bubbleEvent(NamedEvent::FocusOut);
  }
  // A listener may have given the focus away, or taken the node off the stage.
  if (focus_ || !node || !node->isOnStage()) return;
  focus_ = node;
  node->hasFocus_ = true;
  node->bubbleEvent(NamedEvent::FocusIn);
}
