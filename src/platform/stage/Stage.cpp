#include "platform/stage/Stage.h"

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
  ++frame_;
  Guard::run("frame", [this] { sigClips.dispatch(); });
  Guard::run("frame", [this] { sigUpdate.dispatch(); });
  Guard::run("frame", [this] { sigFrame.dispatch(); });
  sigDrawn.dispatch();
}

void Stage::setScreen(const Screen& screen) {
  if (screen.pixels == screen_.pixels) return;
  screen_ = screen;
  Guard::run("resize", [this] { sigResized.dispatch(); });
}

void Stage::setInFront(bool inFront) {
  if (inFront == inFront_) return;
  inFront_ = inFront;
  Guard::run("system", [&] { (inFront ? sigReturn : sigLeave).dispatch(); });
}

void Stage::setActive(bool active) {
  if (active == active_) return;
  active_ = active;
  Guard::run("system", [&] { (active ? sigActivate : sigDeactivate).dispatch(); });
}

void Stage::touch(TouchEvent& event) {
  using Phase = TouchEvent::Phase;
  Guard::run("touch", [&] { sigTouch.dispatchUntil([&] { return event.isStopped(); }, event); });
  if (event.id != 0) return;  // the first finger alone is the pointer
  bool ends = event.phase == Phase::End || event.phase == Phase::Cancel;
  // What opens under the finger must not take the end of a touch for a tap of its own.
  bool isKnown = event.phase == Phase::Begin || pressed_;
  if (pointerEvents_ && isKnown && !event.isStopped()) {
    auto type = event.phase == Phase::Begin    ? PointerEvent::Type::Down
                : event.phase == Phase::End    ? PointerEvent::Type::Up
                : event.phase == Phase::Cancel ? PointerEvent::Type::Out
                                               : PointerEvent::Type::Move;
    Guard::run("touch", [&] { point(type, event.stage, event.time); });
  }
  if (ends) {
    pressed_ = false;
    pressedOn_ = nullptr;
  }
}

void Stage::hover(QPointF place, double time) {
  if (pointerEvents_) {
    Guard::run("pointer", [&] { point(PointerEvent::Type::Move, place, time); });
  }
}

void Stage::wheel(QPointF place, int lines, double time) {
  if (!pointerEvents_) return;
  Guard::run("pointer", [&] {
    PointerEvent event;
    event.type = PointerEvent::Type::Wheel;
    event.stage = place;
    event.time = time;
    event.wheel = lines;
    send(event, *pointerTarget(place));
  });
}

Node* Stage::pointerTarget(QPointF point) {
  Node* target = Container::pointerTarget(point);
  return target ? target : this;
}

void Stage::point(PointerEvent::Type type, QPointF place, double time) {
  using Type = PointerEvent::Type;
  auto tell = [&](Type what, Node& target) {
    PointerEvent event;
    event.type = what;
    event.stage = place;
    event.time = time;
    event.pressed = pressed_;
    send(event, target);
  };
  Ref<Node> target(pointerTarget(place));
  if (under_ && under_ != target) tell(Type::Out, *std::exchange(under_, nullptr));
  under_ = target;
  if (type == Type::Down) {
    pressed_ = true;
    pressedOn_ = target;
  }
  Ref<Node> clicked = type == Type::Up && pressedOn_ == target ? target : nullptr;
  if (type == Type::Up) pressed_ = false;
  tell(type, *target);
  if (clicked) tell(Type::Click, *clicked);
}

void Stage::send(PointerEvent& event, Node& target) {
  event.target = Ref<Node>(&target);
  std::vector<Ref<Node>> path;
  for (Node* node = &target; node; node = node->parent()) path.emplace_back(node);
  for (const Ref<Node>& node : path) {
    if (event.isStopped()) return;
    if (!node->events_) continue;
    event.current = node.get();
    Signal<PointerEvent&>* signals[] = {&node->events_->pointerDown, &node->events_->pointerMove,
                                        &node->events_->pointerUp,   &node->events_->pointerOut,
                                        &node->events_->click,       &node->events_->wheel};
    signals[static_cast<int>(event.type)]->dispatchUntil([&] { return event.isStopped(); }, event);
  }
}

void Stage::press(KeyEvent& event, bool down) {
  Guard::run("key", [&] {
    (down ? sigKeyDown : sigKeyUp).dispatchUntil([&] { return event.isStopped(); }, event);
  });
}

void Stage::setFocus(Ref<Node> node) {
  if (node == focus_) return;
  focus_ = std::move(node);
  sigFocus.dispatch();
}
