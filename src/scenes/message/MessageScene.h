#pragma once

#include "scenes/common/Darkenable.h"
#include "scenes/message/MessageRow.h"
#include "scenes/message/ShopLevelHelper.h"
#include "service/MessageService.h"
#include "zel/core/Scene.h"

class MessageChoiceBars;
class MessageFooter;
class MessageList;
class MessageListSceneView;
class OpenedMessageUI;
class PaginationData;
class TabButtonGroup;

/// The mailbox. Its four tabs list what the player hasn't read, what he has read, what he has sent,
/// and what was answered with stamps that he hasn't seen. A row slides aside for its message, where
/// he receives items, answers requests, and replies with words or a stamp.
///
/// A scene that covers it takes its lists away; they are built again when it comes back.
class MessageScene : public Scene, public Darkenable {
 public:
  MessageScene();
  ~MessageScene() override;

  /// Under the celebration of a new shop level.
  void darken() override;
  void undarken() override;

  // The footer's buttons: under a list,
  void reload();
  void startChoice();
  void allStampRead();
  // and under a message.
  void receiveItem();
  void acceptFriendRequest();
  void rejectFriendRequest();
  void reply();
  void choiceAndSendStamp();

 protected:
  void initialize() override;
  void finalize() override;

 private:
  // Tabs.
  bool isStampTabActive() const;
  void displayTab();
  void displayUnreadMessages();
  void displayUnreadStampMessages(bool noCache = false);
  void displayPages(Ref<PaginationData> pages);
  void loadList(const Future<Messages>& source, MessageRow::Kind kind);
  void initializeUI(const Messages& messages, MessageRow::Kind kind);
  void loadNextUnreadMessage();
  void showListButtons();
  void refreshStampBadge(int count);
  void discardLayout();

  // One message.
  void showDetail(const Ref<Message>& message);
  void onDetailShown();
  void readStamp();
  void openMessage();
  void removeMessage(const Ref<Message>& message);
  void returnList();
  void setTransiting(bool transiting);

  // Choosing many.
  void finishChoiceMode();
  void enableBesideChoice(bool enable);

  // Receiving and answering, in MessageSceneActions.cpp.
  void openCurrentMessage();
  void onItemReceived(const MessageService::OpenResult& result,
                      const ShopLevelHelper::Mark& before);
  void showReceiveItemWin();
  void returnFromDetailMessage();
  void openChoicedMessages();
  void onChoicedOpened(const MessageService::OpenAllResult& result,
                       const ShopLevelHelper::Mark& before);
  void refreshUnreadMessagesAfterOpen(const Messages& opened);
  void onFriendAccepted();
  void onAcceptFailed(const Error& error);
  void leaveRequest();

  Ref<Container> uiContainer_;
  Ref<MessageListSceneView> view_;
  Ref<MessageFooter> footer_;
  Ref<TabButtonGroup> tabGroup_;
  Ref<MessageList> list_;    // of the unread or stamp tab
  Ref<OpenedMessageUI> ui_;  // of the other two
  Ref<MessageChoiceBars> choiceBars_;
  Ref<Node> darkFill_;
  Ref<Message> currentMessage_;
  int loads_ = 0;  // only the answer to the last one is shown
  bool isTransiting_ = false;
  bool showsMeter_ = false;  // the receipt's end brings the list back, if that was taken away
};
