#pragma once

#include "helper/ad/banner/AdBanner.h"

class OwnAdSprite;
class TouchButton;

/// The game's own banner, which recommends other apps; a tap opens the one that it shows in the
/// browser. Each showing has a new strip, and no photo has any.
class OwnAdBanner : public AdBanner {
 public:
  Future<> load() override;
  void show() override;
  void hide() override;
  std::optional<QRectF> adStageArea() const override;
  void dispose() override;

 protected:
  void setUp() override;

 private:
  void openApp();

  Ref<OwnAdSprite> strip_;  // the last one, also while it's hidden
  Ref<TouchButton> button_;
};
