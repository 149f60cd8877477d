#pragma once

#include "scenes/room/deco/DecoItemSprite.h"
#include "zel/display/MSprite.h"

/// One layer of decorations. The order of its children is the one truth: they are drawn, listed
/// and saved in it, from the back to the front. Disposing of the layer disposes of them.
class DecoItemSpriteContainer : public MSprite {
 public:
  /// Which of the editor's layers of small objects it is.
  SmallObjOrder order = SmallObjOrder::FRONT_TABLE;

  void add(const Ref<DecoItemSprite>& sprite);
  void addBehind(const Ref<DecoItemSprite>& sprite);
  /// The sprite lives on, and may be put into another layer.
  void remove(const Ref<DecoItemSprite>& sprite);
  void removeByItemId(int itemId, bool dispose = true);
  void removeAll();

  std::vector<Ref<DecoItemSprite>> sprites() const;
  int placedNum() const { return numChildren(); }
  int getPlacedNum(const ItemInfo& info) const;
  /// Its neighbours in this layer, or null.
  Ref<DecoItemSprite> getFrontItemSprite(const Ref<DecoItemSprite>& sprite) const;
  Ref<DecoItemSprite> getBehindItemSprite(const Ref<DecoItemSprite>& sprite) const;

  // Stacking. What lies on the floor never passes what stands, though that may pass it.
  void moveFront(const Ref<DecoItemSprite>& sprite);
  void moveBehind(const Ref<DecoItemSprite>& sprite);
  void moveMostFront(const Ref<DecoItemSprite>& sprite);
  void moveMostBehind(const Ref<DecoItemSprite>& sprite);

  /// For the sprites that it holds at that moment.
  void setEnableTouch(bool enable);
  Signal<Ref<DecoItemSprite>, Ref<DecoItemSpriteContainer>> sigTouch;
  /// Touch areas lie on the stage: call this when the room has been panned.
  void onChangeRoomX();

  DecoLayout::Layer createPlacements() const;

  QString toString() const override;
  void dispose() override;

 private:
  Ref<DecoItemSprite> neighbour(const Ref<DecoItemSprite>& sprite, int step) const;
  void changePlaces(const Ref<DecoItemSprite>& sprite, const Ref<DecoItemSprite>& other);
  void moveToEnd(const Ref<DecoItemSprite>& sprite, bool front);
  void onTouch(const Ref<DecoItemSprite>& sprite);
};
