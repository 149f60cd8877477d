#pragma once

#include <QPointF>
#include <QString>

#include "platform/base/Object.h"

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

/// The pointer on one node of the tree. It is told to the front-most node under it, then to that
/// node's parents up to the stage.
class PointerEvent : public StoppableEvent {
 public:
  enum class Type : unsigned char { Down, Move, Up, Out, Click, Wheel };

  Type type = Type::Down;
  QPointF stage;
  double time = 0;
  bool pressed = false;
  int wheel = 0;            // lines, up is positive
  Ref<Node> target;         // the node under the pointer
  Node* current = nullptr;  // the one that is hearing of it now
};

/// A key of the keyboard or of the device.
class KeyEvent : public StoppableEvent {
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
