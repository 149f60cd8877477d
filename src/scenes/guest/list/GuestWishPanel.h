#pragma once

#include "model/guest/GuestInfo.h"
#include "platform/art/Art.h"
#include "ui/item/ItemIconContainer.h"
#include "zel/display/TouchButton.h"

/// The things that a guest wishes for, as one button. Those that the player has stand on pale blue.
class GuestWishPanel : public TouchButton {
 public:
  explicit GuestWishPanel(Ref<GuestWishInfo> wish) : TouchButton(nullptr), wish_(std::move(wish)) {}

 protected:
  void setUp() override {
    auto panel = Art::make("guest/parts.svg#GuestRequestPanelView");
    double panelWidth = panel->width();
    $(make<ItemIconContainer>(wish_->items)).centerX(panelWidth).y(100).addTo(panel);
    setSpriteNormal(panel);
    TouchButton::setUp();
  }

 private:
  Ref<GuestWishInfo> wish_;
};
