#pragma once

#include "scenes/guest/list/GuestDetailDisplay.h"
#include "zel/core/Director.h"

/// A guest's details as a screen of their own, for the menu of his room.
class GuestCharaDetailScene : public Scene {
 public:
  explicit GuestCharaDetailScene(Ref<Guest> guest) : guest_(std::move(guest)) {}

  bool globalTabVisibleOnNarrowScreen() const override { return false; }

 protected:
  void initialize() override {
    auto display = addChild(make<GuestDetailDisplay>(guest_));
    display->sigRemoved.addOnce(this, [display = display.get()] {
      display->dispose();
      Director::popScene();
    });
  }

 private:
  Ref<Guest> guest_;
};
