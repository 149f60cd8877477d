#pragma once

#include "platform/art/View.h"

/// A plain room to see that drawing, texts and taps work.
class DemoRoom : public ViewOf<DemoRoom> {
 public:
  static constexpr auto File = "demo/room.svg";

  Part<Container> btnTalk{this, "btnTalk"};

 protected:
  void setUp() override;

 private:
  void openMessage();
};
