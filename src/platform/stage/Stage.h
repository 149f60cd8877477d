#pragma once

#include <optional>

#include "platform/display/Container.h"
#include "platform/stage/Events.h"
#include "platform/stage/Screen.h"

/// The top of the shown tree: 960 × 640 units, 24 frames a second. It tells the game of each frame,
/// of touches, keys, and of going to the background and back.
///
/// A frame runs in this order: clips step on, the game updates, nodes hear of the frame, and then
/// what has changed is drawn.
class Stage : public Container {
 public:
  static constexpr int FrameRate = 24;
  /// So many seconds pass until a person has seen what has come up, and can mean it by a tap.
  static constexpr double TimeToSee = 0.35;

  /// The one stage of the program.
  static Stage& get();

  Signal<> sigClips;   // clips alone listen here
  Signal<> sigUpdate;  // the game's own loop; it leaves while in the background
  Signal<> sigFrame;
  Signal<> sigDrawn;  // a frame is on screen; nobody would see it in the background

  /// Runs one frame at once. The event loop does it 24 times a second.
  void runFrame();
  /// The number of frames so far.
  int frame() const { return frame_; }

  const Screen& screen() const { return screen_; }
  void setScreen(const Screen& screen);
  Signal<> sigResized;

  /// Minimised, hidden, or on a phone another app is in front.
  bool isActive() const { return active_; }
  void setActive(bool active);
  Signal<> sigActivate, sigDeactivate;

  /// The player has turned to another program, such as the browser, and has come back. Unlike in
  /// the background, the game may stay in sight meanwhile and plays on.
  void setInFront(bool inFront);
  Signal<> sigLeave, sigReturn;

  /// Touches come here first. While `pointerEvents` is on, those that nobody stopped also reach the
  /// tree as pointer events. The first finger down is the pointer until it is lifted. Whoever hears
  /// a press and waits for its end on the stage gets an up, also when the press is broken off.
  Signal<TouchEvent&> sigTouch;
  void touch(TouchEvent& event);
  /// Something comes up that keeps all touches to itself. What is held below is let go of, and
  /// doesn't count as a tap.
  void breakOffTouch();
  bool pointerEvents() const { return pointerEvents_; }
  void setPointerEvents(bool enabled) { pointerEvents_ = enabled; }
  /// The mouse without a button.
  void hover(QPointF place, double time);
  /// While `pointerEvents` is on, what lies there hears of it as `NamedEvent::Wheel`.
  void turnWheel(QPointF place, double down);
  /// Where the pointer is or last was, whether pointer events are on or not.
  QPointF pointerPlace() const { return pointerPlace_; }
  /// The node that would hear of a press there: the stage itself when no other does.
  Node& pointerTarget(QPointF place);
  /// Tells a node and its parents of a pointer event as if it were under the pointer. A scroller
  /// hands presses on so.
  void sendPointer(PointerEvent::Type type, Node& target);

  /// Keys as they go down. Of one that comes up, the node with the focus hears.
  Signal<KeyEvent&> sigKeyDown;
  void press(KeyEvent& event, bool down);
  /// The node that keys are meant for, such as a text input. It loses the focus when it leaves the
  /// stage or the pointer is pressed elsewhere; one that is off the stage takes none.
  const Ref<Node>& focus() const { return focus_; }
  void setFocus(Ref<Node> node);

 protected:
  void setUp() override;

 private:
  PointerEvent pointerEvent(PointerEvent::Type type, double time) const;
  void point(PointerEvent::Type type, double time);
  void cancelPress(double time);

  int frame_ = 0;
  Screen screen_;
  bool active_ = true;
  bool inFront_ = true;
  bool pointerEvents_ = false;
  std::optional<int> finger_;  // the one that is the pointer
  QPointF pointerPlace_;
  bool pressed_ = false;     // and the tree was told of it
  WeakRef<Node> under_;      // the node under the pointer
  WeakRef<Node> pressedOn_;  // where the button went down
  Ref<Node> focus_;
};
