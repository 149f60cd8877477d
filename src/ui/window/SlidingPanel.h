#pragma once

#include <QPointF>

#include "async/Tween.h"
#include "platform/base/Signal.h"

class Container;

/// What makes a node a panel that slides in from beyond the screen's edge. Its buttons work while
/// it stands still, and it is on the stage only until it has slid out again. It may turn back at
/// any point of its way.
///
///     class InfoPanel : public ViewOf<InfoPanel>, public SlidingPanel {
///       InfoPanel() : SlidingPanel(this) {}
class SlidingPanel {
 public:
  /// Unless told otherwise, that of the panels at the left of a grid of items.
  struct Track {
    QPointF outside{-333, 0}, inside{0, 0};
    double seconds = 0.2;
  };

  /// One that is open already stays where it is.
  void open(Container& layer);
  void close(bool immediately = false);
  /// From the start of one slide to the start of the other.
  bool isOpen() const { return isOpen_; }
  /// It has come all the way in, and stays.
  bool isAtRest() const { return isOpen_ && !isMoving(); }

  Signal<> sigOpen, sigOpened;  // it sets out; it has arrived
  Signal<> sigClose, sigClosed;

 protected:
  explicit SlidingPanel(Node* panel) : panel_(panel) {}
  SlidingPanel(Node* panel, const Track& track) : panel_(panel), track_(track) {}
  ~SlidingPanel() = default;

  virtual void setTouchable(bool touchable) = 0;
  /// For a panel that has a lasting place among its screen's children, and moves what it holds.
  void setMoved(Node* node) { panel_ = node; }

 private:
  bool isMoving() const { return slide_ && slide_->isRunning(); }
  Future<> slideTo(QPointF place);
  void onClosed();

  Node* panel_;
  Track track_;
  Ref<Tween> slide_;
  bool isOpen_ = false;
};
