#pragma once

#include "scenes/common/PlainPage.h"
#include "scenes/room/RoomBaseScene.h"
#include "zel/core/Director.h"

/// The player looks at the board of the beginners' challenges.
class BeginnerBoardMode : public Object, public RoomMode {
 public:
  // To come.
  void enterMode() override {
    Director::pushScene(make<PlainPage>("ビギナーチャレンジ"));
    room()->exitCurrentMode();
  }
  void exitMode() override {}
  bool onlyMyRoom() const override { return true; }
};
