#pragma once

#include "async/Tween.h"
#include "zel/core/ActorSprite.h"

/// The panel of a beginner's hint. It comes down from the top edge, and leaves after 4.5 seconds or
/// when it is tapped.
class BeginnerNaviComponent : public ActorSprite {
 public:
  /// It comes to rest at that height, or as much lower as a banner takes.
  BeginnerNaviComponent(QString message, double y) : message_(std::move(message)), restY_(y) {}

  void show();
  /// It leaves before its time.
  void hide();
  Signal<> sigGone;

 protected:
  void setUp() override;

 private:
  static constexpr double AboveScreen = -145;

  void slideIn();
  void wait();

  QString message_;
  double restY_;
  Ref<Node> button_;
  Ref<Tween> slide_;
};
