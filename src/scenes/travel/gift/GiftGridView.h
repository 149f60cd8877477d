#pragma once

#include "helper/item/ItemInfoUtil.h"
#include "model/itemInfo/ItemInfoMaterial.h"
#include "scenes/select/GridView.h"
#include "ui/status/FindabilityComponent.h"

/// What both lists of souvenirs tell of the chosen one, beyond what all grids do.
class GiftGridParts : public GridParts {
 public:
  using GridParts::GridParts;

  Part<Text> tfTitle{view_, "tfTitle"}, tfType{view_, "info.tfType"};
  Part<TmButton> btnMakableItem{view_, "info.btnMakableItem"};

  /// Null empties the panel. Without a weight nothing says how easily it is found.
  void showGift(const Ref<ItemInfo>& item, std::optional<int> weight) {
    showItem(item);
    if (item) tfType->setText(ItemInfoUtil::getJapaneseTypeName(*item));
    btnMakableItem->setVisible(bool(item.as<ItemInfoMaterial>()));
    findability_->setVisible(weight.has_value());
    if (!weight) return;
    if (!gauge_) gauge_ = findability_->addChild(make<FindabilityComponent>(*weight));
    gauge_->refresh(*weight);
  }

 private:
  Part<Container> findability_{view_, "info.findability"};
  Ref<FindabilityComponent> gauge_;
};
