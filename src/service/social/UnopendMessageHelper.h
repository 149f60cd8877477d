#pragma once

#include "service/MessageService.h"
#include "service/RecentAnswer.h"

/// The player's inbox: the messages that he hasn't opened, as far as they were fetched. What he
/// opens, accepts or rejects through it leaves the inbox once the server has agreed. A failure
/// changes nothing.
class UnopendMessageHelper : public Object {
 public:
  static UnopendMessageHelper& instance();

  /// At most 99; -1 until the inbox has been fetched.
  int messageNumForBadge() const;

  /// The inbox itself, which grows and shrinks with what follows. A minute after the server's last
  /// answer, or with `noCache`, the server is asked anew and brings the first page.
  Future<SharedMessages> getMessages(bool noCache = false) { return inbox_.get(noCache); }
  /// Adds the next page to the inbox, and brings that page alone.
  Future<Messages> nextMessages();
  /// Whether the server may hold messages beyond those that were fetched.
  bool mayHaveMore() const { return *mayHaveMore_; }

  Future<MessageService::OpenResult> open(const Ref<Message>& message);
  Future<MessageService::OpenAllResult> openMessages(const Messages& messages);
  Future<Ref<Message>> acceptFriendRequest(const Ref<Message>& message);
  Future<Ref<Message>> rejectFriendRequest(const Ref<Message>& message);

 private:
  Future<SharedMessages> firstPage();
  Ref<Message> remove(const Ref<Message>& message);

  RecentAnswer<SharedMessages> inbox_{[this] { return firstPage(); }};
  PerPlayer<bool> mayHaveMore_;
};
