/*
 * Holds one layer's sprites purely as display children, with no second list: sprites() collects
 * them afresh at each call, and stacking changes nothing but child indexes. Since sprites()
 * returns a vector of references, the loops here can remove or dispose of sprites while they walk
 * it. A sprite's touch goes through onTouch() to the layer's own sigTouch, which works for the
 * sprites present at the last setEnableTouch(true), so that call must follow when sprites are
 * added.
 */
#include "scenes/room/deco/DecoItemSpriteContainer.h"

#include "model/DebugConfig.h"
#include "model/itemInfo/ItemInfo.h"

void DecoItemSpriteContainer::dispose() {
  for (const auto& sprite : sprites()) sprite->dispose();
  MSprite::dispose();
}

void DecoItemSpriteContainer::add(const Ref<DecoItemSprite>& sprite) {
  addChild(sprite);
}

void DecoItemSpriteContainer::addBehind(const Ref<DecoItemSprite>& sprite) {
  addChildAt(sprite, 0);
}

// A sprite that stands in another layer, or in none, is left alone.
void DecoItemSpriteContainer::remove(const Ref<DecoItemSprite>& sprite) {
  if (sprite->parent() == this) removeChild(sprite);
}

// Goes on after the first match, so each copy of the item leaves the layer.
void DecoItemSpriteContainer::removeByItemId(int itemId, bool dispose) {
  for (const auto& sprite : sprites()) {
    if (sprite->itemInfo->id != itemId) continue;
    remove(sprite);
    if (dispose) sprite->dispose();
  }
}

void DecoItemSpriteContainer::removeAll() {
  // The list is taken first, because once the children are removed sprites() would find nothing
  // left to dispose of.
  auto all = sprites();
  removeAllChildren();
  for (const auto& sprite : all) sprite->dispose();
}

std::vector<Ref<DecoItemSprite>> DecoItemSpriteContainer::sprites() const {
  std::vector<Ref<DecoItemSprite>> all;
  for (const Ref<Node>& child : children()) {
    if (auto sprite = child.as<DecoItemSprite>()) all.push_back(sprite);
  }
  return all;
}

// Compares ids, so two info objects of the same item count together.
int DecoItemSpriteContainer::getPlacedNum(const ItemInfo& info) const {
  return static_cast<int>(std::ranges::count_if(
      sprites(), [&](const auto& sprite) { return sprite->itemInfo->id == info.id; }));
}

DecoLayout::Layer DecoItemSpriteContainer::createPlacements() const {
  DecoLayout::Layer placements;
  for (const auto& sprite : sprites()) placements.push_back(sprite->toPlacement());
  return placements;
}

// Stacking.

Ref<DecoItemSprite> DecoItemSpriteContainer::neighbour(const Ref<DecoItemSprite>& sprite,
                                                       int step) const {
  // A sprite that isn't in this layer has index -1. Without the test of own, a step of 1 would
  // lead from there to 0 and return the rearmost sprite as its neighbour.
  int own = indexOf(sprite.get()), at = own + step;
  return own >= 0 && at >= 0 && at < numChildren() ? childAt(at).as<DecoItemSprite>() : nullptr;
}

Ref<DecoItemSprite> DecoItemSpriteContainer::getFrontItemSprite(
    const Ref<DecoItemSprite>& sprite) const {
  return neighbour(sprite, 1);
}

Ref<DecoItemSprite> DecoItemSpriteContainer::getBehindItemSprite(
    const Ref<DecoItemSprite>& sprite) const {
  return neighbour(sprite, -1);
}

void DecoItemSpriteContainer::moveFront(const Ref<DecoItemSprite>& sprite) {
  changePlaces(sprite, getFrontItemSprite(sprite));
}

void DecoItemSpriteContainer::moveBehind(const Ref<DecoItemSprite>& sprite) {
  changePlaces(sprite, getBehindItemSprite(sprite));
}

void DecoItemSpriteContainer::changePlaces(const Ref<DecoItemSprite>& sprite,
                                           const Ref<DecoItemSprite>& other) {
  // No neighbour means that the sprite is already at the end or isn't here. The rule looks at the
  // moving sprite alone: one on the floor stops at a standing neighbour in either direction, while
  // a standing one may change places with it.
  if (!other || (sprite->isOverfloor() && !other->isOverfloor())) return;
  swapChildren(sprite.get(), other.get());
}

void DecoItemSpriteContainer::moveMostFront(const Ref<DecoItemSprite>& sprite) {
  moveToEnd(sprite, true);
}

void DecoItemSpriteContainer::moveMostBehind(const Ref<DecoItemSprite>& sprite) {
  moveToEnd(sprite, false);
}

// Counts places as they are without the sprite itself. If the others are floor, floor, standing,
// standing, a floor sprite has the peers 0 and 1: to the front it goes to 2, just behind the
// standing ones, to the back to 0. A standing sprite has all four as peers and goes to 4 or 0. A
// floor sprite without peers goes to the very back. Positions in the list serve as child indexes,
// which requires that the layer has no children but sprites.
void DecoItemSpriteContainer::moveToEnd(const Ref<DecoItemSprite>& sprite, bool front) {
  if (sprite->parent() != this) return;
  auto others = sprites();
  std::erase(others, sprite);
  std::vector<int> peers;  // the places of those among which it moves
  for (int i = 0; i < std::ssize(others); ++i) {
    if (!sprite->isOverfloor() || others[i]->isOverfloor()) peers.push_back(i);
  }
  setChildIndex(sprite.get(), peers.empty() ? 0 : front ? peers.back() + 1 : peers.front());
}

// Touch.

void DecoItemSpriteContainer::setEnableTouch(bool enable) {
  for (const auto& sprite : sprites()) {
    sprite->isDisabled = !enable;
    sprite->refreshTouchArea();
    // Taken off even when enabling, so that a repeated call finds no older connection beside the
    // new one.
    sprite->sigTouch.remove(this, &DecoItemSpriteContainer::onTouch);
    if (enable) sprite->sigTouch.add(this, &DecoItemSpriteContainer::onTouch);
  }
}

void DecoItemSpriteContainer::onTouch(const Ref<DecoItemSprite>& sprite) {
  if (sprite->parent() != this) return;  // it has moved to another layer since
  if (DebugConfig::isDevelopment) sprite->dumpWidthAndHeight();
  sigTouch.dispatch(sprite, Ref(this));
}

void DecoItemSpriteContainer::onChangeRoomX() {
  for (const auto& sprite : sprites()) sprite->refreshTouchArea();
}

QString DecoItemSpriteContainer::toString() const {
  QString text = QStringLiteral("DecoItemSpriteContainer{sprites=%1, items=[").arg(placedNum());
  for (const auto& sprite : sprites()) {
    text += QStringLiteral("\n  %1: %2 x=%3 y=%4 overfloor=%5")
                .arg(indexOf(sprite.get()))
                .arg(sprite->itemInfo ? sprite->itemInfo->name : "不明")
                .arg(sprite->x())
                .arg(sprite->y())
                .arg(sprite->isOverfloor());
  }
  return text + "]}";
}
