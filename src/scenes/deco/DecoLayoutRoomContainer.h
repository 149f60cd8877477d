#pragma once

#include "scenes/room/RoomContainerBase.h"
#include "scenes/room/deco/DecoItemSpriteContainer.h"

class Item;
class RoomParams;

/// The room in the editor. Every decoration stays a sprite of its own in one of five layers, and
/// until it is saved the arrangement exists nowhere else. The table and the object are still
/// pictures through which one sees what stands behind them.
class DecoLayoutRoomContainer : public RoomContainerBase {
 public:
  using Layer = Ref<DecoItemSpriteContainer>;
  using Layers = std::vector<Layer>;

  /// Fills it from the back to the front, with what the editor's loading screen hands over.
  void furnish(const RoomParams& params, const Equipments& equipments);

  Layer overWallContainer, ceilingContainer;
  Layer smallObjBehindObjContainer, smallObjBehindTableContainer, smallObjFrontTableContainer;
  /// From the back; a layer's `index` is its place in here.
  const Layers& getAllDecoItemSpriteContainers() const { return layers_; }
  /// Those in which that kind of item stands; all five for any other.
  Layers getContainer(const ClassInfo& kind) const;
  const Layer& smallObjContainer(SmallObjOrder order) const;

  /// Puts a new piece before all others of its kind; what lies on the floor, before those that do.
  void addNew(const Ref<DecoItemSprite>& sprite);
  /// Every piece of that item.
  void removeDecoItemById(int itemId);

  /// Whether the pieces that show can be touched.
  void setEnabledTouchContainers(bool enabled);
  Signal<Ref<DecoItemSprite>, Layer> sigTouchDecoItemSprite;
  /// A hidden layer keeps its pieces, and is saved with them.
  void setLayersVisible(const Layers& layers, bool visible);

  /// These two throw for what can't be placed. Small objects and materials count together.
  int getPlacedSum(const ClassInfo& kind) const;
  int getPlacedNum(const ItemInfo& info) const;
  /// One for each item of that kind in the room, with the number of its pieces.
  std::vector<Ref<Item>> getAllItems(const ClassInfo& kind) const;
  DecoLayout createDecoLayout() const;

  // The furniture. A clip is drawn once and unloaded, so replacing gives nothing back.

  Ref<Bitmap> bitmappedTable() const { return table_.picture; }
  Ref<Bitmap> bitmappedObj() const { return obj_.picture; }
  bool existsTable() const override { return bool(table_.picture); }
  bool existsObject() const override { return bool(obj_.picture); }
  void addObject(const Ref<Loader>& clip, int x, int y, int index = OnTop) override;
  void addTable(const Ref<Loader>& clip, int x, int y, int index = OnTop) override;
  void addTableAsObject(const Ref<Loader>& clip, int x, int y, int index = OnTop) override;
  void addObjectAsTable(const Ref<Loader>& clip, int x, int y, int index = OnTop) override;
  /// These also fill an empty slot, at its depth between the layers.
  Ref<Loader> replaceObject(const Ref<Loader>& clip, int x, int y) override;
  Ref<Loader> replaceTable(const Ref<Loader>& clip, int x, int y) override;
  Ref<Loader> replaceTableAsObject(const Ref<Loader>& clip, int x, int y) override;
  Ref<Loader> replaceObjectAsTable(const Ref<Loader>& clip, int x, int y) override;
  void refreshObjectX(int adjustX) override { obj_.setX(calculateObjectX(adjustX)); }
  void refreshTableX(int adjustX) override { table_.setX(calculateTableX(adjustX)); }

  void dispose() override;

 private:
  struct Slot {
    Ref<Bitmap> picture;
    double left = 0;  // edge of the picture, from the clip's origin
    void setX(double x) const;
  };

  Layer addLayer(const Layer& layer);
  void relayTouch(const Ref<DecoItemSprite>& sprite, const Layer& layer);
  void fill(Slot& slot, const Ref<Loader>& clip, QPointF place, int index);
  /// Empties the slot, and gives the index of its next picture: just behind that layer.
  int vacate(Slot& slot, const Layer& before);

  Layers layers_;
  Slot table_, obj_;
  bool isTouchable_ = false;
};
