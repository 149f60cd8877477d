#pragma once

#include <functional>

#include "platform/display/Node.h"

/// The bar at the right edge of the screen, as far as scenes care: they show, hide, enable and
/// disable it whenever they come to the front. The bar itself registers here at start-up; without
/// one, scenes do the same with nothing.
class NavigationBar {
 public:
  virtual ~NavigationBar() = default;

  virtual Node& view() = 0;
  /// Before and after the bar first reaches the layer above the scenes.
  virtual void initializePosition() = 0;
  virtual void initialize() = 0;
  /// Its buttons' touch areas may have been dropped, or lie elsewhere now.
  virtual void refreshTouchArea() = 0;
  virtual bool enable() const = 0;
  virtual void setEnable(bool enable) = 0;

  /// The bar, or null. It is asked for anew each time, so it may be made on first use.
  static NavigationBar* current() { return source_ ? source_() : nullptr; }
  static void setSource(std::function<NavigationBar*()> source) { source_ = std::move(source); }

 private:
  static inline std::function<NavigationBar*()> source_;
};
