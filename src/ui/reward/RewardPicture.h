#pragma once

#include "model/itemInfo/ItemInfo.h"
#include "platform/clip/Loader.h"
#include "platform/display/Container.h"

/// The own picture of clothes, furniture or decoration, centred on a place. A wall or a floor shows
/// as much as a room does, and clothes stand still.
class RewardPicture : public Container {
 public:
  /// Null for what has no such picture.
  static Ref<Loader> load(const Ref<ItemInfo>& info);
  static bool isWallOrFloor(const Ref<ItemInfo>& info);

  /// The loader is complete.
  RewardPicture(Ref<ItemInfo> info, Ref<Loader> loader, double scale, QPointF middle)
      : info_(std::move(info)), loader_(std::move(loader)), scale_(scale), middle_(middle) {}

  /// What it takes of its parent.
  const QRectF& area() const { return area_; }

 protected:
  void setUp() override;

 private:
  Ref<ItemInfo> info_;
  Ref<Loader> loader_;
  double scale_;
  QPointF middle_;
  QRectF area_;
};
