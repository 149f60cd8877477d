/*
 * Answers questions about a message from its sender, its attached items and its stamps. The items
 * are looked through anew on each call, and the read position alone sends a signal when it
 * changes.
 */
#include "model/social/Message.h"

#include "model/itemInfo/ItemInfoInternal.h"
#include "model/itemInfo/ItemInfoMaterial.h"
#include "model/player/UserData.h"

bool Message::isSent() const {
  // A message without a sender is never the player's own, even if his id were empty too.
  return !from.isEmpty() && from == UserData::viewer()->id;
}

bool Message::isAttachedMaterial() const {
  return static_cast<bool>(attacheMaterial());
}

Ref<ItemInfoMaterial> Message::attacheMaterial() const {
  for (const auto& item : items) {
    if (auto material = item->itemInfo().as<ItemInfoMaterial>()) return material;
  }
  return nullptr;
}

int Message::attachedFriendPoint() const {
  return countAttached(ItemInfoInternal::ID_FRIEND_POINT);
}

int Message::attacheMile() const {
  return countAttached(ItemInfoInternal::ID_MILE);
}

int Message::countAttached(int itemInfoId) const {
  int count = 0;
  // Several entries of the same item add up.
  for (const auto& item : items) count += item->itemInfoId == itemInfoId ? item->num : 0;
  return count;
}

QString Message::getNoGiveMaterialName() const {
  for (const auto& item : items) {
    auto material = item->itemInfo().as<ItemInfoMaterial>();
    if (material && material->noGive) return material->name;
  }
  return {};
}

void Message::setReadPosition(int position) {
  // The new position is stored before the signal goes out, so listeners already read it; setting
  // the same one again sends nothing.
  if (std::exchange(readPosition_, position) != position) sigChangeReadPosition.dispatch(position);
}

std::vector<Reply> Message::getUnreadReplies() const {
  // With 4 replies and position 1, those at 2 and 3 are returned. The clamp keeps the start inside
  // the list for a position beyond either end.
  int read = std::clamp(readPosition_, -1, lastReplyPosition());
  return {replies.begin() + (read + 1), replies.end()};
}
