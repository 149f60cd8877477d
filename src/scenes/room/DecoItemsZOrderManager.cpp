/*
 * Sorts the front objects by their bottom edges, fills the dynamic foreground with their bitmaps
 * and slips the creature's container in at the place its y calls for.
 * `initializeDynamicForeground` has to run before the others, as they work on the stack it builds.
 * Fading leaves the stacking alone.
 */
#include "scenes/room/DecoItemsZOrderManager.h"

#include "async/Futures.h"
#include "async/Tween.h"

DecoItemsZOrderManager::DecoItemsZOrderManager(Ref<CachedRoomContainer> container, Ref<Chara> chara)
    : roomContainer_(std::move(container)), chara_(std::move(chara)) {}

DecoItemsZOrderManager::~DecoItemsZOrderManager() = default;

void DecoItemsZOrderManager::dispose() {
  roomContainer_ = nullptr;
  chara_ = nullptr;
  stack_.clear();
  Object::dispose();
}

void DecoItemsZOrderManager::initializeDynamicForeground() {
  auto byLayout = [](const auto& item) { return item->layoutIndex; };
  // A copy, so that the filter below doesn't take items from the room's own list.
  BottomAreaItems items = roomContainer_->bottomAreaItems;
  std::erase_if(items, [](auto& item) { return item->layerNumber != BottomAreaItem::LAYER_FRONT; });
  for (const auto& group : roomContainer_->itemGroups) {
    BottomAreaItems members = group->getAllItems();
    std::ranges::sort(members, {}, byLayout);
    items.insert(items.end(), members.begin(), members.end());
  }
  // Stable, so that groups stay together and in their order.
  std::ranges::stable_sort(items, {}, [](const auto& item) { return item->getEffectiveBottomY(); });

  roomContainer_->clearDynamicForegroundContainer();
  stack_.clear();
  for (const auto& item : items) {
    Ref<Bitmap> bitmap = roomContainer_->getItemBitmap(*item);
    // An item without a bitmap is left out of both the container and `stack_`, so that their
    // indexes keep matching.
    if (!bitmap) continue;
    roomContainer_->dynamicForegroundContainer->addChild(bitmap);
    stack_.push_back({.bitmap = bitmap, .foot = item->getEffectiveBottomY()});
  }
  updateDynamicForeground();
}

void DecoItemsZOrderManager::updateDynamicForeground() {
  if (!chara_) return;
  // Finds the first object whose foot is below the creature's, which needs the stack sorted. With
  // feet at 300, 320 and 350 and the creature at 320.7, the result is index 2: on an equal whole
  // number the creature stands in front.
  auto nearer = std::ranges::upper_bound(stack_, std::trunc(chara_->y()), {}, &Stacked::foot);
  roomContainer_->dynamicForegroundContainer->addChildAt(roomContainer_->charaContainer,
                                                         static_cast<int>(nearer - stack_.begin()));
}

Future<> DecoItemsZOrderManager::hideForegroundItemBitmaps() {
  return fadeNearest(0, HIDE_DURATION);
}

Future<> DecoItemsZOrderManager::showForegroundItemBitmaps() {
  return fadeNearest(1, SHOW_DURATION);
}

Future<> DecoItemsZOrderManager::fadeNearest(double alpha, double seconds) {
  constexpr double HomeY = 335;
  for (Stacked& one : stack_) {
    // What ends above the home spot is behind a creature standing there and can't hide it.
    if (one.foot < HomeY) continue;
    // Otherwise an earlier fade still running would work on the same alpha.
    if (one.fade) one.fade->stop();
    Bitmap* bitmap = one.bitmap.get();
    // Needed before fading in, since a finished fade-out leaves the bitmap invisible.
    if (alpha > 0) bitmap->setVisible(true);
    one.fade = Tween::to(bitmap, seconds, {.alpha = alpha});
    one.fade->done().then(bitmap, [=] { bitmap->setVisible(alpha > 0); });
  }
  // Completes after the full time even if there was nothing to fade.
  return Futures::delayed(seconds);
}
