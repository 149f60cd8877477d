#pragma once

#include <map>

#include "model/deco/DecoLayout.h"
#include "platform/display/Bitmap.h"

/// The picture of one decoration, cut down to what can be seen of it. Lengths are room units.
struct DecoItemBitmap {
  Ref<Bitmap> bitmap;  // scaled to room units
  bool inverted = false;
  QRectF spriteBounds;  // of the whole decoration, from its origin
  QPointF trimOffset;   // from the corner of those to that of the picture

  /// Where the picture's corner lies in the room.
  QPointF cornerAt(const DecoPlacement& placement) const {
    return QPointF(placement.x, placement.y) + spriteBounds.topLeft() + trimOffset;
  }
};

/// By `BottomAreaItem::dictionaryKey`.
using DecoItemBitmaps = std::map<QString, DecoItemBitmap>;
