#pragma once

#include <memory>

#include "model/Item.h"
#include "platform/base/Signal.h"

class ItemInfoMaterial;

/// A stamp with which somebody has answered a message.
struct Reply {
  int stampId = 0;
  QString sender;
  QDateTime date;
  FIELDS(stampId, sender, date)
};

/// One entry of the mailbox. Its texts are another player's words: show them as they are.
class Message : public Object {
 public:
  static constexpr auto TYPE_MESSAGE = "MESSAGE";
  static constexpr auto TYPE_PRESENT = "PRESENT";
  static constexpr auto TYPE_REQUEST_RESULT = "REQUEST_RESULT";  // the answer to the player's own
  static constexpr auto TYPE_FRIEND_REQUEST = "FRIEND_REQUEST";
  static constexpr size_t MAX_REPLIES = 10;

  QString status, type;
  QString to, from;  // nobody's for what the operators send
  QString fromPersonId;
  QString title, message;
  QString keyString;                    // its name at the server, and its place in the inbox
  QString _opened, _sent, _stampIndex;  // its places in the other lists
  std::vector<Ref<Item>> items;
  QDateTime created;
  QDateTime expire;  // until when the items can be had; none for ever
  std::vector<Reply> replies;
  FIELDS(status, type, to, from, fromPersonId, title, message, keyString, _opened, _sent,
         _stampIndex, items, created, expire, replies, readPosition_)

  bool isUsable() const { return !keyString.isEmpty(); }
  /// The player wrote it.
  bool isSent() const;

  // What comes with it.

  bool isAttachedMaterial() const;
  Ref<ItemInfoMaterial> attacheMaterial() const;  // the first, or null
  int countAttached(int itemInfoId) const;
  int attachedFriendPoint() const;
  int attacheMile() const;
  /// Of the first material that can't be given to others; no text when there is none.
  QString getNoGiveMaterialName() const;

  // Stamps.

  bool availableReply() const { return !from.isEmpty() && replies.size() < MAX_REPLIES; }
  /// The last reply that the player has seen; -1 for none.
  int readPosition() const { return readPosition_; }
  void setReadPosition(int position);
  int lastReplyPosition() const { return static_cast<int>(replies.size()) - 1; }
  bool allReplyReaded() const { return replies.empty() || readPosition_ >= lastReplyPosition(); }
  std::vector<Reply> getUnreadReplies() const;

  Signal<int> sigChangeReadPosition;

 private:
  int readPosition_ = -1;
};

using Messages = std::vector<Ref<Message>>;
/// Each list that the server sends has a record of its own for the same message. True when the
/// list had it.
inline bool removeByKey(Messages& messages, const Message& gone) {
  return std::erase_if(messages, [key = gone.keyString](const Ref<Message>& one) {
           return one->keyString == key;
         }) > 0;
}
/// Behind the others. What a slow server has brought before isn't there twice.
inline void addByKey(Messages& messages, const Messages& page) {
  for (const Ref<Message>& one : page) {
    removeByKey(messages, *one);
    messages.push_back(one);
  }
}
/// A list that its keeper goes on changing: who holds it sees messages come and go.
using SharedMessages = std::shared_ptr<Messages>;
