#pragma once

#include "model/itemInfo/ItemInfo.h"

/// A decoration, placed wherever the player likes.
class ItemInfoDeco : public ItemInfo {
 public:
  int needLv = 0;
  QString swfName;
  int offsetX = 0, offsetY = 0;
  int width = 0, height = 0;  // in the room
  std::vector<int> tagIndexes;
  // Where one touches it, if not where one sees it. The room's editor may change these.
  int touchAreaOffsetX = 0, touchAreaOffsetY = 0;
  bool enableCustomTouchArea = false;
  MORE_FIELDS(ItemInfo, needLv, swfName, offsetX, offsetY, width, height, tagIndexes,
              touchAreaOffsetX, touchAreaOffsetY, enableCustomTouchArea)

  virtual QString swfPath() const { return clipPath(typeName(), swfName); }
  /// The kind's short name, by which its clips are kept on the device.
  virtual QString typeName() const = 0;
  std::vector<QString> getTags() const override;
  QString getFileNameWithoutExtension() const override { return swfName; }
};
