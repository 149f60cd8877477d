#pragma once

#include "model/deco/RoomLayout.h"
#include "zel/display/TouchButton.h"

class LayoutPicture;
class RoomLayoutButtonView;

/// One slot of saved layouts: its thumbnail in a frame, with its number and name.
class RoomLayoutButton : public TouchButton {
 public:
  static constexpr int WIDTH = 260, HEIGHT = 196;

  explicit RoomLayoutButton(bool noText = false);
  ~RoomLayoutButton() override;

  /// Null for an empty slot.
  void replace(const Ref<RoomLayout>& roomLayout, int index);
  int index() const { return index_; }
  void setChosen(bool chosen);

 protected:
  void setUp() override;
  double disabledBrightness() const override { return 1; }

 private:
  bool noText_;
  Ref<RoomLayoutButtonView> view_;
  Ref<LayoutPicture> thumbnail_;
  int index_ = -1;
};
