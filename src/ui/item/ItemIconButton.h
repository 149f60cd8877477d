#pragma once

#include "ui/item/ItemIcon.h"
#include "zel/display/TouchButton.h"

/// An item's cell that can be tapped: what every grid is made of. Counts and marks are those of its
/// `icon()`. Its `data` is the catalogue entry.
class ItemIconButton : public TouchButton {
 public:
  explicit ItemIconButton(const Ref<ItemInfo>& info, int size = 100,
                          const ItemIconOptions& options = {}, double marginX = 10,
                          double marginY = 10);
  /// Money shows its amount, and other things their count in white, "×0" too.
  static Ref<ItemIconButton> create(const Ref<Item>& item, int size = 100,
                                    const ItemIconOptions& options = {}, double marginX = 10,
                                    double marginY = 10);

  const Ref<ItemIcon>& icon() const { return icon_; }
  /// Null while it is empty, sold out or locked.
  Ref<ItemInfo> itemInfo() const { return data ? data.toObject<ItemInfo>() : nullptr; }
  // For its owner.
  Value itemData;
  int index = -1;

  void replaceItem(const Ref<ItemInfo>& info, Value itemData = {},
                   const ItemIconOptions& options = {});
  /// After these it takes no touches, until it is enabled and its touch area refreshed.
  void soldOut();
  void lock(int level);

  void dispose() override;

 protected:
  ItemIconButton(Ref<ItemIcon> icon, double marginX, double marginY);
  QRectF getTouchAreaRect() const override;
  double disabledBrightness() const override { return 1; }

 private:
  void close();

  Ref<ItemIcon> icon_;
};
