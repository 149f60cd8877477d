#pragma once

#include "model/deco/DecoLayout.h"

class DecoItemGroup;

/// A small object in front of the table, with the bottom edge by which it stands before or behind
/// the creature. A larger y is nearer to the player.
class BottomAreaItem : public Object {
 public:
  // From the back.
  static constexpr int LAYER_BEHIND_OBJ = 0, LAYER_BEHIND_TABLE = 1, LAYER_FRONT = 2;

  BottomAreaItem(const DecoPlacement& placement, int layer, double height, int layoutIndex = 0);

  const DecoPlacement decoPlacement;
  const int layerNumber;
  const int bottomY;
  const int layoutIndex;  // in its layer of the layout
  WeakRef<DecoItemGroup> belongsToGroup;

  /// The same for all that look alike, and so share a picture: "13000_false", "15000:50001_true".
  QString dictionaryKey() const;
  /// A whole group stands where its parent does.
  double getEffectiveBottomY() const;
  /// Whether the player has stacked it over the other.
  bool isInFrontOf(const BottomAreaItem& other) const;
};

using BottomAreaItems = std::vector<Ref<BottomAreaItem>>;
