#pragma once

#include "model/social/Message.h"
#include "service/AbstractService.h"
#include "service/Paging.h"

/// The mailbox: messages, presents and friend requests between players, and the stamps with which
/// they answer. Screens read and empty the inbox through `UnopendMessageHelper`.
///
/// Each list comes page by page: `get…` brings the first, `next…` the one after the last that came.
/// After an empty page of the read, sent or stamp list, `next…` begins at the top again.
class MessageService : public AbstractService {
 public:
  QString name() const override { return "message"; }

  // What the player hasn't opened.

  /// For 10 minutes it is the same list, without a call. What is opened meanwhile leaves it.
  Future<SharedMessages> getMessages(bool noCache = false, int limit = 50);
  Future<Messages> nextMessages(int limit = 50);

  struct OpenResult {
    Ref<ChangeValues> changes;
    std::vector<QString> unopenedKeys;  // there was no room for what these hold
    bool isOpened() const { return unopenedKeys.empty(); }
  };
  Future<OpenResult> open(const Ref<Message>& message);
  struct OpenAllResult {
    Ref<ChangeValues> changes;
    Messages opened;
  };
  /// Passes over what wants to be read: friend requests, and the operators' mere letters.
  Future<OpenAllResult> openMessages(const Messages& messages);
  Future<> acceptFriendRequest(const Ref<Message>& message);
  Future<> rejectFriendRequest(const Ref<Message>& message);

  // Sending. A null text is none at all, for a player who may not write. `agreeMonitoring` says
  // that he has just now agreed to the terms for messages.

  Changes sendPresent(const Ref<UserData>& to, const Ref<ItemInfo>& itemInfo, int num,
                      const QString& message = {}, const Ref<StampInfo>& stampInfo = {},
                      bool agreeMonitoring = false);
  Future<Ref<Message>> sendMessage(const Ref<UserData>& to, const QString& message,
                                   const Ref<StampInfo>& stampInfo = {},
                                   bool agreeMonitoring = false);
  /// `isRecruit`: it answers a notice on the board.
  Future<WithChanges<Ref<Message>>> sendFriendRequest(const Ref<UserData>& to,
                                                      const QString& message = {},
                                                      bool isRecruit = false,
                                                      bool agreeMonitoring = false,
                                                      int stampId = -1);
  Changes updateAgreeMonitoring(bool agree);

  // The other lists.

  Future<Messages> getOpenedMessages(int limit = 20) { return openedPage({}, limit); }
  Future<Messages> nextOpenedMessages(int limit = 20) { return openedPage(lastOpened(), limit); }
  Future<Messages> getSentMessages(int limit = 20) { return sentPage({}, limit); }
  Future<Messages> nextSentMessages(int limit = 20) { return sentPage(lastSent(), limit); }
  /// Those with stamps that the player hasn't seen.
  Future<Messages> getStampMessages(int limit = 20) { return stampPage({}, limit); }
  Future<Messages> nextStampMessages(int limit = 20) { return stampPage(lastStampIndex(), limit); }
  // Null when nothing follows.
  const QString& lastOpened() const { return state_->opened.next(); }
  const QString& lastSent() const { return state_->sent.next(); }
  const QString& lastStampIndex() const { return state_->stamped.next(); }

  // Stamps.

  Future<Reply> sendStamp(const Ref<Message>& message, const Ref<StampInfo>& stampInfo);
  Future<> readStamps(const Messages& messages);

 private:
  struct State {
    SharedMessages firstViewMessages;
    QDateTime firstViewRefreshDate;
    PageCursor unopened, opened, sent, stamped;
  };

  RemoteCall<OpenResult> openAtServer(const Messages& messages, bool areMany);
  RemoteCall<SharedMessages> unopenedPage(const QString& after, int limit);
  Future<Messages> openedPage(const QString& after, int limit);
  Future<Messages> sentPage(const QString& after, int limit);
  Future<Messages> stampPage(const QString& after, int limit);
  void removeFirstViewMessage(const Ref<Message>& message);

  PerPlayer<State> state_;
};
