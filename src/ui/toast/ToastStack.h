#pragma once

#include "platform/display/Container.h"

class ToastSprite;

/// The toasts that show, one above the other. It is never disposed of.
class ToastStack : public Object {
 public:
  static ToastStack& get();

  void put(const Ref<ToastSprite>& notice);
  void clear();
  /// For a button at the bottom of the screen that they would hide: they stand above it until it
  /// leaves the stage.
  void keepAbove(Container& button);
  /// Ends that, when something covers the button.
  void settle();

 protected:
  void setUp() override;

 private:
  void drop(const ToastSprite* notice);
  void layOut();

  std::vector<Ref<ToastSprite>> notices_;  // newest first
  std::optional<double> buttonTop_;
};
