#pragma once

#include "zel/display/TouchButton.h"

class MyRoomBanner;

/// The picture with which the server points to some news, below the home's buttons. A touch opens a
/// screen, a page of the game or one in the browser, and takes the picture away.
class HomeBannerButton : public TouchButton {
 public:
  static constexpr QSizeF Size{248, 70};

  HomeBannerButton(Ref<MyRoomBanner> info, Ref<Node> picture);
  ~HomeBannerButton() override;

 protected:
  void setUp() override;
  QRectF getTouchAreaRect() const override;
  void onTouched() override;

 private:
  Ref<MyRoomBanner> info_;
};
