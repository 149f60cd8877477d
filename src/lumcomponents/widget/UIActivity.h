#pragma once

#include "platform/display/Container.h"
#include "platform/time/Clock.h"

/// A wheel of spokes around its origin, which turns while something is awaited. It turns from the
/// moment when it is set visible, and stops when it is hidden.
class UIActivity : public Container {
 public:
  static inline int SPOKES = 12;
  static inline int INTERVAL = 100;  // ms between two steps

  /// Made visible, it still stands.
  UIActivity(Container* parent, double x, double y, bool visible = false,
             unsigned colour = 0xFFFFFF);

  /// Either way it shows.
  void setRotate(bool turning);
  void destructor() { dropCallbacks(); }

 protected:
  void setUp() override;
  void onVisibleChanged() override { turn(visible()); }
  void onShownAgain() override { turn(true); }

 private:
  void turn(bool turning);

  Container* firstParent_;
  bool firstVisible_;
  unsigned colour_;
  Clock::Timer timer_ = 0;
};
