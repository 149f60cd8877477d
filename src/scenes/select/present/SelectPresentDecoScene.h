#pragma once

#include "scenes/select/present/TabbedPresentPickerScene.h"

/// A decoration as a present. Its tabs leave out what stands in the player's room to the last
/// piece; the search doesn't.
class SelectPresentDecoScene : public TabbedPresentPickerScene {
 public:
  SelectPresentDecoScene();

 protected:
  void initialize() override;
  std::vector<Ref<Item>> getItems(const ClassInfo& kind) const override;
  Sort::List availableSorts() const override;
  QString sortTitle() const override { return "デコアイテムの並び順"; }
};
