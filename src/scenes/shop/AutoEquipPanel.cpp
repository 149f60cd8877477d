/*
 * Keeps a checkbox in step with the autoEquip setting: the setting gives its first state, and each
 * change is written back and saved.
 */
#include "scenes/shop/AutoEquipPanel.h"

#include "model/ClientConfig.h"
#include "model/itemInfo/equipment/ItemInfoClothes.h"

void AutoEquipPanel::setUp() {
  ViewOf::setUp();
  checkbox_ = make<Checkbox>(ClientConfig::instance().autoEquip,
                             Art::make("shop/auto_equip.svg#InfoWinCheckBoxOn"),
                             Art::make("shop/auto_equip.svg#InfoWinCheckBoxOff"), 15, 15);
  $(checkbox_).name("checkAutoEquip").pos(498, 603).addTo(this);
  checkbox_->sigChange.add(this, [](bool isChecked) {
    ClientConfig::instance().autoEquip = isChecked;
    ClientConfig::instance().save();
  });
}

void AutoEquipPanel::refresh(const Ref<ItemInfo>& info) {
  // Clothes are worn; every other kind of item gets the line about the room.
  tfLabel_->setText(info.as<ItemInfoClothes>() ? "購入したアイテムを自動でぽむるに着させる"
                                               : "購入したアイテムを自動で部屋に配置する");
}

void AutoEquipPanel::onVisibleChanged() {
  ViewOf::onVisibleChanged();
  // The checkbox is null until setUp has made it, and visibility may change before then.
  if (checkbox_) checkbox_->setVisible(visible());
}
