#pragma once

#include "model/deco/DecoLayout.h"
#include "platform/clip/Loader.h"
#include "scenes/room/deco/SmallObjOrder.h"
#include "zel/ui/component/TouchSprite.h"

class DecoItemSpriteContainer;
class Shape;

/// One decoration as a live clip, in room units. Rooms bake it into a picture and throw it away;
/// the editor keeps it, and lets the player touch, turn and restack it. It takes no touches until
/// its layer switches them on. Whoever made it disposes of it.
class DecoItemSprite : public TouchSprite {
 public:
  /// Without a loader it shows the error picture and never answers a touch.
  DecoItemSprite(Ref<Loader> loader, Ref<ItemInfo> itemInfo, bool inverted = false);
  ~DecoItemSprite() override;

  const Ref<ItemInfo> itemInfo;  // a decoration, or a material
  Ref<ItemInfoDeco> itemInfoDeco() const;

  Signal<Ref<DecoItemSprite>> sigTouch;  // when the finger goes down

  bool isInverted() const { return isInverted_; }
  void setInverted(bool inverted);
  /// It glows.
  bool isSelected() const { return isSelected_; }
  void setSelected(bool selected);

  /// The catalogue's size, or where that has none the size as drawn.
  virtual double itemWidth() const;
  virtual double itemHeight() const;
  /// How it is saved.
  virtual DecoPlacement toPlacement() const;

  bool isSmallObjOrMaterial() const;
  bool isOverfloor() const;
  bool isOverWall() const;
  bool isCeiling() const;

  /// Its layer, or null.
  DecoItemSpriteContainer* container() const;
  SmallObjOrder smallObjOrder() const;

  // For the developers' tool that adjusts the catalogue's numbers.

  /// Follows the catalogue's offsets after they were changed, and gives them back.
  QPointF applyOffset();
  void redrawTouchArea();
  void dumpWidthAndHeight() const;

  void addTouchArea() override;
  void dispose() override;

 protected:
  void setUp() override;
  /// Lays the clips out for the side to which it is turned now.
  virtual void applyInvert();

  Ref<Loader> loader;

 private:
  QRectF getTouchAreaBounds() const override;
  void onDown(QPointF place) override;
  void onAddedToStage() override;
  void onRemovedFromStage() override;
  void onMoved() override;

  bool isInverted_;
  bool isSelected_ = false;
  bool disableTouch_ = false;
  Ref<Shape> touchAreaOverlay_;
};
