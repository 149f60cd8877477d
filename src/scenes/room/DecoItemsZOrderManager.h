#pragma once

#include "scenes/room/CachedRoomContainer.h"

/// Stacks the small objects in front of the table by their bottom edges, and keeps the creature at
/// its depth between them:
///
///     depth_ = make<DecoItemsZOrderManager>(room, chara);
///     depth_->initializeDynamicForeground();
///     chara->sigPositionChanged.add(depth_.get(), [this] { depth_->updateDynamicForeground(); });
class DecoItemsZOrderManager : public Object {
 public:
  static constexpr double HIDE_DURATION = 0.3, SHOW_DURATION = 0.3;

  /// Without a creature it only stacks the objects.
  DecoItemsZOrderManager(Ref<CachedRoomContainer> container, Ref<Chara> chara);
  ~DecoItemsZOrderManager() override;

  void initializeDynamicForeground();
  void updateDynamicForeground();

  /// Fades out what might hide the creature on its home spot, and in again.
  Future<> hideForegroundItemBitmaps();
  Future<> showForegroundItemBitmaps();

  /// Leaves everything on the screen.
  void dispose() override;

 private:
  struct Stacked {
    Ref<Bitmap> bitmap;
    double foot;
    Ref<Tween> fade;
  };

  Future<> fadeNearest(double alpha, double seconds);

  Ref<CachedRoomContainer> roomContainer_;
  Ref<Chara> chara_;
  std::vector<Stacked> stack_;  // from the back
};
