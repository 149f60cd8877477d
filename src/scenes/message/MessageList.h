#pragma once

#include <set>

#include "scenes/message/MessageRow.h"

class Node;

/// The rows of the unread tab or of the stamp tab, always in step with its messages. It lives as
/// long as the toolkit's list that it fills. A row gets its pictures when it comes near the screen.
class MessageList : public Object {
 public:
  MessageList(Ref<UIList> list, MessageRow::Kind kind);
  ~MessageList() override;

  /// With `hasMore`, a last row offers the next page.
  void show(Messages messages, bool hasMore = false);
  const Messages& messages() const { return messages_; }
  bool isEmpty() const { return messages_.empty() && !hasMore_; }
  /// By their keys; one that has left already is passed over.
  void remove(const Messages& gone);

  Signal<const Ref<Message>&> sigSelect;
  Signal<> sigLoadMore;

  // While the player chooses, a tap sets or clears the row's mark instead.
  void setChoiceMode(bool choiceMode);
  void checkAll();
  void uncheckAll();
  Messages checkedMessages() const;
  Signal<> sigChangeChecked;

 protected:
  void setUp() override;

 private:
  void refereshListData();
  void decorateNearRows();
  void onClickList();
  void showChecks();

  Ref<UIList> list_;
  MessageRow::Kind kind_;
  Messages messages_;
  bool hasMore_ = false;
  Ref<Node> loadMoreMessageButton_;
  std::set<int> decoratedRows_;
  bool choiceMode_ = false;
  std::set<QString> checkedKeys_;
};
