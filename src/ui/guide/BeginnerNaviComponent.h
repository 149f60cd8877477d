#pragma once

#include "zel/core/ActorSprite.h"

/// The panel of a beginner's hint. It comes down from the top edge, and leaves after 4.5 seconds or
/// when it is tapped.
class BeginnerNaviComponent : public ActorSprite {
 public:
  explicit BeginnerNaviComponent(QString message) : message_(std::move(message)) {}

  void show();

 protected:
  void setUp() override;

 private:
  static constexpr double AboveScreen = -145;

  void wait();
  void hide();

  QString message_;
  Ref<Node> button_;
};
