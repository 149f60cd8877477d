/*
 * Turns the placements of a layout into futures, sprites and containers, and sorts the small
 * objects in front into groups by what stands on what. Sprites come from a `DecoLoaders` that must
 * have loaded the placements first. For the groups, `findBottomAreaItems` measures where each
 * object ends, and `findItemGroups` hands such items to `Grouping`, which takes them out of one
 * list as it places them, so none ends up in two groups. The overlap test compares pictures, which
 * stay in the caller's map for another search.
 */
#include "scenes/room/deco/DecoItemHelper.h"

#include "model/itemInfo/ItemInfoCase.h"
#include "scenes/room/deco/ItemOverlap.h"
#include "scenes/room/deco/RoomViewHelper.h"
#include "zel/core/Console.h"

namespace {

void sortNearestFirst(BottomAreaItems& items) {
  // Stable, so items that end at the same height keep the order they came in.
  std::ranges::stable_sort(items, std::greater(), [](const auto& item) { return item->bottomY; });
}

/// One search for what stands on what.
class Grouping {
 public:
  Grouping(BottomAreaItems items, const DecoLoaders& loaders, DecoItemBitmaps& testBitmaps)
      : free_(std::move(items)), loaders_(loaders), testBitmaps_(testBitmaps) {
    std::ranges::sort(free_, {}, [](const auto& item) { return item->layoutIndex; });
  }

  DecoItemGroups run() {
    BottomAreaItems parents = free_;
    sortNearestFirst(parents);
    DecoItemGroups groups;
    for (const auto& parent : parents) {
      // Already part of an earlier group. Taking a parent that ends up without children loses
      // nothing: the later ones end no lower than it does, so it could not stand on them.
      if (!take(parent)) continue;
      BottomAreaItems children;
      findChildItems(*parent, 0, children);
      if (!children.empty()) groups.push_back(make<DecoItemGroup>(parent, children));
    }
    return groups;
  }

 private:
  bool take(const Ref<BottomAreaItem>& item) { return std::erase(free_, item) > 0; }

  void findChildItems(const BottomAreaItem& parent, int depth, BottomAreaItems& children) {
    // The parent's direct children are found at depth 0, so a limit of 10 allows ten levels on top
    // of it.
    if (depth >= DecoItemHelper::MAX_GROUP_DEPTH) return;
    // Goes over a copy, because `take` erases from `free_`, here and in the calls below. A deeper
    // call may have taken an item of the copy already; `take` then returns false.
    for (const auto& item : BottomAreaItems(free_)) {
      if (!standsOn(*item, parent) || !take(item)) continue;
      children.push_back(item);
      findChildItems(*item, depth + 1, children);
    }
  }

  bool standsOn(const BottomAreaItem& child, const BottomAreaItem& parent) {
    const DecoPlacement &upper = child.decoPlacement, &lower = parent.decoPlacement;
    if (!child.isInFrontOf(parent)) return false;
    // The child has to end strictly between the parent's top and bottom: on a parent from y 200 to
    // 300, an end at 250 counts, one at 200 or 300 doesn't. These cheap tests spare many pairs the
    // pixel comparison.
    if (child.bottomY <= lower.y || child.bottomY >= parent.bottomY) return false;
    double ratio =
        ItemOverlap::calculateOverlapRatio({upper, testBitmap(child)}, {lower, testBitmap(parent)});
    if (DecoItemHelper::ENABLE_DEBUG_LOG_CHECK_OVERLAP) {
      Console::log(
          QStringLiteral("%1 on %2: %3%").arg(upper.itemInfoId).arg(lower.itemInfoId).arg(ratio));
    }
    // On a parent at y 200, a child at y 180 needs 2.5 percent and one at y 210 needs 5; a ratio
    // of 3 is enough only for the first.
    return ratio >= (upper.y < lower.y ? DecoItemHelper::MIN_OVERLAP_RATIO_PARENT_Y_GRE_THAN_CHILD_Y
                                       : DecoItemHelper::MIN_OVERLAP_RATIO_NORMAL);
  }

  const DecoItemBitmap& testBitmap(const BottomAreaItem& item) {
    // Adds an empty entry for a new key, filled below, so look-alikes are drawn once. References
    // into a `std::map` survive later insertions, so `standsOn` can ask for two pictures in a row.
    DecoItemBitmap& picture = testBitmaps_[item.dictionaryKey()];
    if (!picture.bitmap) {
      picture = RoomViewHelper::createDecoItemBitmapFromSprite(
          *loaders_.createSprite(item.decoPlacement), LayoutConst::DECOITEM_BITMAP_SCALE);
    }
    return picture;
  }

  BottomAreaItems free_;  // neither searched nor in a group yet, in the layout's order
  const DecoLoaders& loaders_;
  DecoItemBitmaps& testBitmaps_;
};

}  // namespace

std::vector<AnyFuture> DecoItemHelper::decoPlacementsToFutures(const DecoLayout::Layer& placements,
                                                               DecoLoaders& loaders) {
  std::vector<AnyFuture> futures;
  for (const DecoPlacement& placement : placements) futures.push_back(loaders.load(placement));
  return futures;
}

DecoLayout::Layer DecoItemHelper::allPlacements(const DecoLayout& layout) {
  DecoLayout::Layer all;
  for (const auto* layer :
       {&layout.ceilingPlacements, &layout.overWallPlacements, &layout.smallObjFrontPlacements,
        &layout.smallObjPlacements, &layout.smallObjBehindObjPlacements}) {
    all.insert(all.end(), layer->begin(), layer->end());
  }
  return all;
}

Ref<DecoItemSpriteContainer> DecoItemHelper::createDecoContainer(
    const DecoLayout::Layer& placements, const DecoLoaders& loaders) {
  auto container = make<DecoItemSpriteContainer>();
  for (const DecoPlacement& placement : placements) {
    if (auto sprite = loaders.createSprite(placement)) container->add(sprite);
  }
  return container;
}

Future<Ref<DecoItemSprite>> DecoItemHelper::createDecoItemSprite(const ItemInfo& info,
                                                                 const Ref<ItemInfoCase>& caseInfo,
                                                                 bool inverted) {
  DecoPlacement placement{
      .itemInfoId = info.id, .caseId = caseInfo ? caseInfo->id : -1, .inverted = inverted};
  auto loaders = make<DecoLoaders>();
  return loaders->load(placement).chain(
      loaders.get(), [placement, loaders = loaders.get()]() -> Result<Ref<DecoItemSprite>> {
        if (auto sprite = loaders->createSprite(placement)) return sprite;
        return Error(Error::Kind::Data, "the item can't be placed");
      });
}

BottomAreaItems DecoItemHelper::findBottomAreaItems(const DecoLayout& layout,
                                                    const DecoLoaders& loaders) {
  BottomAreaItems items;
  const DecoLayout::Layer& front = layout.smallObjFrontPlacements;
  for (int index = 0; index < std::ssize(front); ++index) {
    Ref<DecoItemSprite> sprite = loaders.createSprite(front[index]);
    if (!sprite || sprite->isOverfloor()) continue;
    // `index` counts the skipped placements too, so it stays the position in the layout. The
    // height loses its fraction: y 100 and height 45.7 end at 145.
    items.push_back(make<BottomAreaItem>(front[index], BottomAreaItem::LAYER_FRONT,
                                         std::trunc(sprite->itemHeight()), index));
    log(QStringLiteral("%1 ends at %2").arg(sprite->itemInfo->name).arg(items.back()->bottomY));
  }
  sortNearestFirst(items);
  return items;
}

DecoItemGroups DecoItemHelper::findItemGroups(const BottomAreaItems& items,
                                              const DecoLoaders& loaders,
                                              DecoItemBitmaps& testBitmaps) {
  DecoItemGroups groups = Grouping(items, loaders, testBitmaps).run();
  for (const auto& group : groups) {
    log(QStringLiteral("%1 holds %2").arg(group->groupId).arg(group->childItems.size()));
  }
  return groups;
}

void DecoItemHelper::log(const QString& line) {
  if (ENABLE_DEBUG_LOG) Console::log(line);
}
