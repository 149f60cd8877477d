#pragma once

#include "scenes/select/present/TabbedPresentPickerScene.h"

/// A decoration as a present, but none that stands in the player's room to the last piece.
class SelectPresentDecoScene : public TabbedPresentPickerScene {
 public:
  SelectPresentDecoScene();

 protected:
  void initialize() override;
  Sort::List availableSorts() const override;
  QString sortTitle() const override { return "デコアイテムの並び順"; }
};
