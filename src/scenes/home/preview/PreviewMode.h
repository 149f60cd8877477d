#pragma once

#include "model/itemInfo/equipment/ItemInfoEquipment.h"
#include "scenes/home/preview/PreviewModeBase.h"

class Loader;

/// Shows a wall, a floor, a piece of furniture or clothes in the room itself, before the player
/// decides. Furniture that can be moved comes with the controls that shift it, and their OK is his
/// yes. A no puts everything back.
class PreviewMode : public PreviewModeBase {
 public:
  Ref<ItemInfoEquipment> selectItem;
  /// A table is to stand in the object's slot, or an object in the table's.
  bool placeAnotherPosition = false;

 protected:
  void preview() override;

 private:
  void previewWallOrFloor();
  void previewClothes(const Ref<Loader>& clothes);
  void previewFurniture(const Ref<Loader>& piece);
  void adjustPosition(std::function<void(bool yes)> decide);

  bool fillsObjectSlot() const;
  /// At the place that those equipments give to that slot. Gives back what stood there.
  Ref<Loader> putIntoSlot(const Ref<Loader>& piece, const Equipments& equipments);

  void accept(const AnyFuture& call);
  void endFirstShopping();

  Equipments wanted_;  // the player's, with the chosen item
};
