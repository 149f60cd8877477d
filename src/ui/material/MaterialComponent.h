#pragma once

#include "zel/display/TouchButton.h"

class Item;
class ItemIcon;
class LoaderWrapperPool;

/// The materials of a recipe, a pack or a job, as a small grid that is one button. Those of which
/// the player has enough stand on the pale blue ground.
class MaterialComponent : public TouchButton {
 public:
  static constexpr int ICON_SIZE = 60;

  explicit MaterialComponent(int numPerRow = 4, int cellNum = 6);
  ~MaterialComponent() override;

  // For the next `refreshIcons`.
  bool showNum = true;
  bool noChangeBg = false;

  /// As many as it has cells for. Without a pool, each cell loads its own picture.
  void refreshIcons(const std::vector<Ref<Item>>& items, const Ref<LoaderWrapperPool>& pool = {});

  void dispose() override;

 protected:
  void setUp() override;

 private:
  int numPerRow_, cellNum_;
  std::vector<Ref<ItemIcon>> cells_;
};
