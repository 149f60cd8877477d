#pragma once

#include "scenes/development/DevelopmentListScene.h"

/// The clips in the package's "test_clothes/", for trying clothes before they are published. The
/// link `pomul://?mode=view_clothes` begins here.
class TestClothesListScene : public DevelopmentListScene {
 public:
  TestClothesListScene()
      : DevelopmentListScene({0, 0, LayoutConst::SCREEN_WIDTH, LayoutConst::SCREEN_HEIGHT}) {}

  bool globalTabVisibleOnNarrowScreen() const override { return false; }

 protected:
  void fillLists() override;
};
