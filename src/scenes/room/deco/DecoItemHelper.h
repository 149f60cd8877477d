#pragma once

#include "scenes/room/deco/DecoItemBitmap.h"
#include "scenes/room/deco/DecoItemGroup.h"
#include "scenes/room/deco/DecoItemSpriteContainer.h"
#include "scenes/room/deco/DecoLoaders.h"

/// From a saved layout to what can be drawn: loads the decorations, builds their layers, and finds
/// out which small objects in front stand on others.
///
///     auto loaders = make<DecoLoaders>();
///     Futures::parallel(DecoItemHelper::decoPlacementsToFutures(layer, *loaders)).then(this, [=] {
///       addChild(DecoItemHelper::createDecoContainer(layer, *loaders));
///     });
class DecoItemHelper {
 public:
  DecoItemHelper() = delete;

  // Loading.

  /// One future for each placement, in their order.
  static std::vector<AnyFuture> decoPlacementsToFutures(const DecoLayout::Layer& placements,
                                                        DecoLoaders& loaders);
  /// All five layers in the order in which rooms load them.
  static DecoLayout::Layer allPlacements(const DecoLayout& layout);
  /// Once they are loaded.
  static Ref<DecoItemSpriteContainer> createDecoContainer(const DecoLayout::Layer& placements,
                                                          const DecoLoaders& loaders);
  /// Loads a single decoration, or a material with its case. Fails for anything else.
  static Future<Ref<DecoItemSprite>> createDecoItemSprite(const ItemInfo& info,
                                                          const Ref<ItemInfoCase>& caseInfo,
                                                          bool inverted = false);

  // The small objects in front of the table.

  /// The creature seldom gets behind what ends above this line.
  static constexpr int BOTTOM_AREA_Y_THRESHOLD = 305;
  /// How much of a thing, in percent, has to cover another to stand on it; less when it reaches
  /// out above that.
  static constexpr double MIN_OVERLAP_RATIO_NORMAL = 5;
  static constexpr double MIN_OVERLAP_RATIO_PARENT_Y_GRE_THAN_CHILD_Y = 2.5;
  static constexpr int MAX_GROUP_DEPTH = 10;

  /// All but what lies on the floor, the nearest first.
  static BottomAreaItems findBottomAreaItems(const DecoLayout& layout, const DecoLoaders& loaders);
  /// Puts into a group each item that others stand on, the nearest first. `testBitmaps` have two
  /// pixels a unit on every screen; those that it lacks are added.
  static DecoItemGroups findItemGroups(const BottomAreaItems& items, const DecoLoaders& loaders,
                                       DecoItemBitmaps& testBitmaps);

  // For developers; nothing in the game switches them on.
  static inline PerProgram<bool> ENABLE_DEBUG_LOG = false;  // the items and groups that are found
  static inline PerProgram<bool> ENABLE_DEBUG_LOG_CHECK_OVERLAP = false;  // each pixel test
  static void log(const QString& line);
};
