#pragma once

#include "model/itemInfo/equipment/ItemInfoDeco.h"
#include "ui/preview/RoomScalePreview.h"

/// The preview of a decoration. During the valentine event it always tells about the item.
class DecoItemPreview : public RoomScalePreview {
 public:
  explicit DecoItemPreview(Ref<ItemInfoDeco> info, bool showExplain = false)
      : info_(std::move(info)), showExplain_(showExplain) {}

 protected:
  void setUp() override;

 private:
  Ref<ItemInfoDeco> info_;
  bool showExplain_;
};
