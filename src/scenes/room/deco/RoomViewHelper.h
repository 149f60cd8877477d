#pragma once

#include "scenes/room/deco/DecoItemBitmap.h"

class DecoItemSprite;
class DecoItemSpriteContainer;
class DecoLoaders;
class Loader;

/// Bakes what stands still in a room into pictures. They have as many pixels as the screen shows of
/// them, and come scaled to the units of their future parent. What they were made of stays the
/// caller's.
class RoomViewHelper {
 public:
  RoomViewHelper() = delete;

  /// How many pixels a picture gets for each that it would have on a screen of the stage's size.
  static double fineness();

  /// The decorations that are baked into the background; each may be null.
  struct BackLayers {
    Ref<DecoItemSpriteContainer> overWall, ceiling, behindObj;

    static BackLayers of(const DecoLayout& layout, const DecoLoaders& loaders);
  };
  /// As wide as the widest screen shows the room. The floor may be null. Both stand at the offsets
  /// of what the room's owner has equipped, whichever clips these are.
  static Ref<Bitmap> createWallAndFloorBitmap(const Ref<Loader>& wall, const Ref<Loader>& floor,
                                              const BackLayers& layers = {}, bool isBlur = false);
  /// A whole room with its furniture, to take the place of that picture. As a backdrop it is
  /// blurred and a little darker.
  static Ref<Bitmap> createFlatRoomBitmap(Node& room, bool isBackdrop);
  /// One layer, at its place in the room.
  static Ref<Bitmap> createSmallObjBitmap(DecoItemSpriteContainer& layer);
  /// For the screen, unless the pixels for each room unit are given.
  static DecoItemBitmap createDecoItemBitmapFromSprite(DecoItemSprite& sprite,
                                                       double pixelsPerUnit = 0);

  /// For an outing, and as wide as a room's. The matrix leads to stage units.
  static Ref<Bitmap> createTravelBgBitmap(Node& background, const Matrix& matrix);
  /// The whole stage, on white and on nothing.
  static Ref<Bitmap> createMuseumBgBitmap(Node& background, const Matrix& matrix);
  static Ref<Bitmap> createSpriteToBitmap(Node& sprite, const Matrix& matrix);
};
