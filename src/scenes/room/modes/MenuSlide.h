#pragma once

#include "async/Tween.h"

/// How a room's menu rises from the screen's lower edge and sinks again. It rests where its art has
/// it, but above a banner.
class MenuSlide {
 public:
  using Measure = std::function<void()>;

  /// Once, while the menu stands where it rests. `measure` refreshes the touch areas of its
  /// buttons.
  void setMenu(Node* menu, Measure measure);

  /// From below the screen, wherever it was. These never settle when another step comes between.
  Future<> rise();
  /// Hidden afterwards.
  Future<> sink();
  /// At once, for when a banner has come or gone.
  void putAtRest();
  void stop();

  /// From the next step on, a menu that still rises takes touches where it will rest. Otherwise a
  /// quick tap on a button would count as one beside the menu, and close it.
  static void takeTouchesAt(double restY, Node* menu, const Measure& measure);

 private:
  Future<> slideTo(double y);

  Node* menu_ = nullptr;
  Measure measure_;
  double restY_ = 0;
  Ref<Tween> slide_;
};
