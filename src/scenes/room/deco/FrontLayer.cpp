/*
 * Sorts the small objects in front of the table into one flat picture, single items and groups.
 * The steps of bake() depend on their order: the pictures come first because the search for groups
 * may use them, grouping then takes its members out of the singles, and the last step moves what
 * is far back from both lists into the flat picture. The single pictures stay in their map even
 * for items that were moved.
 */
#include "scenes/room/deco/FrontLayer.h"

#include "scenes/room/deco/DecoItemHelper.h"
#include "scenes/room/deco/RoomViewHelper.h"

namespace {

/// Just behind the creature's home spot: scripts let it step back to there.
constexpr QRectF BehindTheCreature(208, 275, 104, 30);

bool isFarBack(const BottomAreaItem& item) {
  return item.bottomY < DecoItemHelper::BOTTOM_AREA_Y_THRESHOLD;
}

bool isInCreaturesWay(const BottomAreaItem& item, const DecoLoaders& loaders) {
  Ref<DecoItemSprite> sprite = loaders.createSprite(item.decoPlacement);
  // The width is cut to whole units, and touching edges don't count as intersecting. A sprite at x
  // 150 that is 58.9 wide ends at 208 and is out of the way, where the full width would reach
  // 208.9 and be in it.
  return BehindTheCreature.intersects(
      {sprite->x(), sprite->y(), std::trunc(sprite->width()), std::trunc(sprite->itemHeight())});
}

}  // namespace

FrontLayer FrontLayer::bake(const DecoLayout& layout, const DecoLoaders& loaders) {
  FrontLayer front;
  front.bottomAreaItems = DecoItemHelper::findBottomAreaItems(layout, loaders);
  front.createBottomAreaItemBitmaps(loaders);
  front.findAndCreateItemGroups(loaders);
  front.createSmallObjFrontUpperBitmap(loaders);
  return front;
}

void FrontLayer::createBottomAreaItemBitmaps(const DecoLoaders& loaders) {
  for (const auto& item : bottomAreaItems) {
    // Items with the same key share one picture, drawn for the first of them.
    DecoItemBitmap& picture = bottomAreaItemBitmaps[item->dictionaryKey()];
    if (picture.bitmap) continue;
    picture =
        RoomViewHelper::createDecoItemBitmapFromSprite(*loaders.createSprite(item->decoPlacement));
  }
}

void FrontLayer::findAndCreateItemGroups(const DecoLoaders& loaders) {
  // Groups must be the same on every screen, so finer pictures are of no use for the test.
  DecoItemBitmaps testBitmaps;
  if (RoomViewHelper::fineness() == 1) testBitmaps = bottomAreaItemBitmaps;
  itemGroups = DecoItemHelper::findItemGroups(bottomAreaItems, loaders, testBitmaps);
  std::erase_if(bottomAreaItems, [](const auto& item) { return bool(item->belongsToGroup); });
}

void FrontLayer::createSmallObjFrontUpperBitmap(const DecoLoaders& loaders) {
  auto isInWay = [&](const auto& item) { return isInCreaturesWay(*item, loaders); };
  DecoLayout::Layer upper;
  for (const auto& group : std::exchange(itemGroups, {})) {
    // A group moves as a whole or not at all: the parent decides whether it is far back, but a
    // single member in the creature's way keeps all of them out of the flat picture.
    if (!isFarBack(*group->parentItem) || std::ranges::any_of(group->getAllItems(), isInWay)) {
      itemGroups.push_back(group);
      continue;
    }
    // The parent goes before its children, as a layer's order runs from back to front and they
    // stand on it.
    upper.push_back(group->parentItem->decoPlacement);
    for (const auto& child : group->childItems) upper.push_back(child->decoPlacement);
  }

  std::map<int, DecoPlacement> singles;  // in the layout's order
  for (const auto& item : std::exchange(bottomAreaItems, {})) {
    if (isFarBack(*item) && !isInWay(item)) {
      singles[item->layoutIndex] = item->decoPlacement;
    } else {
      bottomAreaItems.push_back(item);
    }
  }
  // Singles come after all groups and so lie in front of them in the picture.
  for (const auto& [index, placement] : singles) upper.push_back(placement);

  if (upper.empty()) return;
  smallObjFrontUpper =
      RoomViewHelper::createSmallObjBitmap(*DecoItemHelper::createDecoContainer(upper, loaders));
}
