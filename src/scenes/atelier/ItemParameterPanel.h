#pragma once

#include "platform/display/Shape.h"
#include "ui/parameter/ItemParameterDisplaySet.h"
#include "zel/display/MSprite.h"

/// A strip with the two things that an item does best for the party at which the player looks.
class ItemParameterPanel : public MSprite {
 public:
  void refresh(const ItemInfo& info) { parameters_.setParameters(info); }

 protected:
  void setUp() override {
    MSprite::setUp();
    addChild(make<Shape>())->fill(0xFFFFFF, 0.85).roundRect(0, 0, 390, 50, 16);
    parameters_.maxDisplayNum = 2;
  }

 private:
  ItemParameterDisplaySet parameters_{*this, 12, 10, /*colNum=*/2};
};
