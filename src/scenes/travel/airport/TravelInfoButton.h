#pragma once

#include "zel/display/TouchButton.h"

class TravelInfo;
class TravelInfoButtonView;

/// One destination at the airport: its picture, its name, and until when it is open.
class TravelInfoButton : public TouchButton {
 public:
  static constexpr double WIDTH = 257, HEIGHT = 192;

  TravelInfoButton();
  ~TravelInfoButton() override;

  /// Without a destination it is hidden.
  void replaceItem(const Ref<TravelInfo>& info);
  const Ref<TravelInfo>& info() const { return info_; }

 protected:
  void setUp() override;
  QRectF getTouchAreaRect() const override { return {toStage({}), QSizeF(WIDTH, HEIGHT)}; }

 private:
  Ref<TravelInfo> info_;
  Ref<TravelInfoButtonView> view_;
  Ref<Node> picture_;
};
