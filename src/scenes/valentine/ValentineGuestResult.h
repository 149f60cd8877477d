#pragma once

#include "model/v2018/V2018TravelResult.h"
#include "zel/display/MSprite.h"
#include "zel/display/TransparentTouchButton.h"

/// Tells who came to the party, and how he liked it.
// To come.
class ValentineGuestResult : public MSprite {
 public:
  static Ref<ValentineGuestResult> createFromResult(const Ref<V2018TravelResult>& /*result*/,
                                                    int /*addExp*/) {
    auto window = make<ValentineGuestResult>();
    window->btnOk =
        window->addChild(TransparentTouchButton::createStageSizeTransparentTouchButton());
    return window;
  }

  Ref<TouchButton> btnOk;
};
