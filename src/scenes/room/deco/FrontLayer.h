#pragma once

#include "scenes/room/deco/DecoItemBitmap.h"
#include "scenes/room/deco/DecoItemGroup.h"

class DecoLoaders;

/// The small objects in front of the table, made ready for the creature to walk between them.
/// Those far back become one picture. The others stay single, or in groups where one stands on
/// another.
struct FrontLayer {
  Ref<Bitmap> smallObjFrontUpper;   // null when nothing stands far back
  BottomAreaItems bottomAreaItems;  // in no group
  DecoItemGroups itemGroups;
  DecoItemBitmaps bottomAreaItemBitmaps;  // of all, wherever they went

  static FrontLayer bake(const DecoLayout& layout, const DecoLoaders& loaders);

 private:
  void createBottomAreaItemBitmaps(const DecoLoaders& loaders);
  void findAndCreateItemGroups(const DecoLoaders& loaders);
  void createSmallObjFrontUpperBitmap(const DecoLoaders& loaders);
};
