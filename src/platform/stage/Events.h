#pragma once

#include <QPointF>
#include <QString>

#include "platform/base/Value.h"

class Node;

/// Something that happened and is told to one listener after the other, until one of them stops it.
class StoppableEvent {
 public:
  void stop() { stopped_ = true; }
  bool isStopped() const { return stopped_; }

 private:
  bool stopped_ = false;
};

/// One finger on the screen; on a desktop the mouse button is finger 0. Places are in stage units.
class TouchEvent : public StoppableEvent {
 public:
  enum class Phase : unsigned char { Begin, Move, End, Cancel };

  int id = 0;
  Phase phase = Phase::Begin;
  QPointF stage;
  double time = 0;  // when it happened, on the game's clock
  /// A begin: no other finger is on the screen.
  bool alone = false;
};

/// Something that is told to one node, and then to that node's parents up to the stage.
class TreeEvent : public StoppableEvent {
 public:
  Ref<Node> target;         // the node that it is about
  Node* current = nullptr;  // the one that is hearing of it now
  /// Off: it goes no further up. Unlike after `stop`, all listeners of this node still hear it.
  bool bubbles = true;
};

/// What a part of a layout reports, such as "clicked".
class NamedEvent : public TreeEvent {
 public:
  static constexpr auto FocusIn = "focusIn", FocusOut = "focusOut";  // these bubble
  /// So does this one, from what lies under the mouse. Its data is how far down a list should go.
  static constexpr auto Wheel = "wheel";

  QString name;
  Value data;
};

/// The pointer, which is the mouse or the first finger, on the front-most node that takes it.
class PointerEvent : public TreeEvent {
 public:
  enum class Type : unsigned char { Down, Move, Up, Out, Click };

  Type type = Type::Down;
  QPointF stage;
  double time = 0;
  bool pressed = false;
  /// An up that the stage alone hears: the press was broken off, and must not count as a tap.
  bool cancelled = false;
};

/// A key of the keyboard or of the device. Its target is the node with the focus, if there is one.
class KeyEvent : public TreeEvent {
 public:
  int key = 0;  // Qt::Key; the desktop's Escape arrives as Qt::Key_Back
  QString text;
  bool shift = false;
  bool control = false;
  /// Keeps the device from doing what it does with the key: back leaves the game.
  void preventDefault() { prevented_ = true; }
  bool isDefaultPrevented() const { return prevented_; }

 private:
  bool prevented_ = false;
};
