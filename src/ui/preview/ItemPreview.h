#pragma once

#include "model/itemInfo/equipment/ItemInfoEquipment.h"
#include "ui/preview/RoomScalePreview.h"

/// The preview of clothes, furniture, a wall or a floor. From the level of parties on it always
/// tells about the item.
class ItemPreview : public RoomScalePreview {
 public:
  explicit ItemPreview(Ref<ItemInfoEquipment> info, bool showExplain = false)
      : info_(std::move(info)), showExplain_(showExplain) {}

 protected:
  void setUp() override;

 private:
  void showTags();

  Ref<ItemInfoEquipment> info_;
  bool showExplain_;
};
