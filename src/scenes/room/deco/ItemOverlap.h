#pragma once

#include "scenes/room/deco/DecoItemBitmap.h"

/// Measures how much of one decoration lies over another, by what can be seen of both. Players
/// have arranged their rooms by how it rounds.
class ItemOverlap {
 public:
  ItemOverlap() = delete;

  /// A decoration in the room. Its picture has two pixels a unit.
  struct Item {
    const DecoPlacement& placement;
    const DecoItemBitmap& picture;

    /// As large as the whole sprite, but from the corner of what can be seen.
    QRectF getItemBounds() const {
      return {picture.cornerAt(placement), picture.spriteBounds.size()};
    }
    unsigned pixelAt(double x, double y) const;  // of the room
    bool isOpaqueAt(double x, double y) const;
  };

  /// In percent of the child.
  static double calculateOverlapRatio(const Item& child, const Item& parent);
  /// For the developers' tools: child, parent and ratio of each test that looked at pixels.
  static inline Signal<const Item&, const Item&, double> sigTested;
};
