/*
 * Works out what small objects are compared by: their bottom edge, the key of their picture and
 * their stacking order.
 */
#include "scenes/room/deco/BottomAreaItem.h"

#include "scenes/room/deco/DecoItemGroup.h"

BottomAreaItem::BottomAreaItem(const DecoPlacement& placement, int layer, double height,
                               int layoutIndex)
    : decoPlacement(placement),
      layerNumber(layer),
      // Another player's layout may hold any number.
      bottomY(static_cast<int>(std::clamp<double>(placement.y + height, INT_MIN, INT_MAX))),
      layoutIndex(layoutIndex) {}

QString BottomAreaItem::dictionaryKey() const {
  QString key = QString::number(decoPlacement.itemInfoId);
  if (decoPlacement.isMaterial()) key += ":" + QString::number(decoPlacement.caseId);
  return key + (decoPlacement.inverted ? "_true" : "_false");
}

double BottomAreaItem::getEffectiveBottomY() const {
  // Without a group the item's own edge counts.
  return belongsToGroup ? belongsToGroup.get()->bottomY : bottomY;
}

bool BottomAreaItem::isInFrontOf(const BottomAreaItem& other) const {
  // Compares the layer first, and the index only within one layer: layer 2, index 0 is in front of
  // layer 1, index 7.
  return std::pair(layerNumber, layoutIndex) > std::pair(other.layerNumber, other.layoutIndex);
}
