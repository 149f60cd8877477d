#pragma once

#include "async/Tween.h"

/// How a room's menu rises from the screen's lower edge and sinks again. It rests where its art has
/// it, but above a banner.
class MenuSlide {
 public:
  /// Once, while the menu stands where it rests.
  void setMenu(Node* menu);

  /// From below the screen, wherever it was. These never settle when another step comes between.
  Future<> rise();
  /// Hidden afterwards.
  Future<> sink();
  /// At once, for when a banner has come or gone.
  void putAtRest();
  void stop();

 private:
  Future<> slideTo(double y);

  Node* menu_ = nullptr;
  double restY_ = 0;
  Ref<Tween> slide_;
};
