#pragma once

#include "async/Future.h"
#include "model/social/Message.h"

class ItemIcon;
class Node;
class UIList;
class UserData;
struct MessageListScrollHelper;

/// What all lists of the mailbox share: who is on the other side of a message, what may be done
/// with it, and the small pictures in its row.
class MessageHelper {
 public:
  MessageHelper() = delete;

  // The other side.
  /// The receiver of what the player sent, else the sender; nobody for the operators.
  static const QString& otherParty(const Message& message);
  /// The records of all of them. Those that aren't at hand are fetched, in one call.
  static Future<std::vector<Ref<UserData>>> getNoFriendUsers(const Messages& messages);
  /// Brings the same messages when that has ended in any way, after 20 seconds at the latest.
  static Future<Messages> withUsers(const Messages& messages);

  // Rules.
  static bool enableReplay(const Message& message);
  static bool enableStamp(const Message& message);
  static bool containsReceivableItem(const Messages& messages);
  static bool isExpired(const Message& message);
  /// Of one that the player wanted to open and that the server has left as it was.
  static QString reasonToStayShut(const Message& message);
  static constexpr auto BAG_IS_FULL =
      "これ以上、素材を所持できません。アイテムを整理してください。";
  /// A longer text ends in "…". No character is cut in two.
  static QString getMessage(const QString& text, int limit = 22);

  // Pictures for a row of a list. A row that has no place for one gets none.
  static void addItemIconToList(UIList& list, int row, const Ref<Message>& message,
                                MessageListScrollHelper* scrollHelper = nullptr);
  static void addStampNumToList(UIList& list, int row, const Ref<Message>& message);
  static void addStampsToList(UIList& list, int row, const Ref<Message>& message);

  /// Up to four, in the room of one.
  static Ref<Node> createItemIconsSmall(const std::vector<Ref<Item>>& items);
  /// Up to two in full size, from the right.
  static Ref<Node> createItemIcons(const std::vector<Ref<Item>>& items);
  /// Only money and points show how much it is.
  static Ref<ItemIcon> createItemIcon(const Item& item);
  /// Up to two, and a mark when there are more.
  static Ref<Node> createStampPreview(const std::vector<Reply>& replies);

  /// To the sender's room; an alert when he isn't known.
  static void visitSender(const Message& message);
};
