#pragma once

#include "model/itemInfo/ItemInfo.h"
#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "zel/display/Checkbox.h"

/// The strip on which the player says whether what he buys is worn, or put in the room, at once.
/// The device remembers his choice.
class AutoEquipPanel : public ViewOf<AutoEquipPanel> {
 public:
  static constexpr auto File = "shop/auto_equip.svg";

  /// Says what would happen to that item.
  void refresh(const Ref<ItemInfo>& info);
  /// Only while it shows.
  bool isOn() const { return visible() && checkbox_->isChecked(); }

 protected:
  void setUp() override;
  void onVisibleChanged() override;

 private:
  Part<Text> tfLabel_{this, "tfLabel"};
  Ref<Checkbox> checkbox_;
};
