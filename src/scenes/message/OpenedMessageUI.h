#pragma once

#include "ui/list/AbstractPaginationHelper.h"
#include "ui/list/AsyncedPaginationData.h"

class Container;
class MessageFooter;
class TabButtonGroup;

/// The messages that the player has read, from the newest.
class OpenedMessageData : public AsyncedPaginationData {
 public:
  int lengthPerPage() const override { return 20; }

 protected:
  Future<ValueList> fetchData() override;
};

/// Those that he has sent.
class SentMessageData : public OpenedMessageData {
 protected:
  Future<ValueList> fetchData() override;
};

/// The read or the sent tab of the mailbox: a list that comes page by page, and the way from a row
/// to its message and back. Making one builds the layout in the container.
class OpenedMessageUI : public AbstractPaginationHelper {
 public:
  OpenedMessageUI(const Ref<Container>& container, Ref<PaginationData> data,
                  Ref<MessageFooter> footer, Ref<TabButtonGroup> tabGroup);
  ~OpenedMessageUI() override;

 protected:
  void setUp() override;
  ValueList createListData(const ValueList& datas) override;
  void procAfterComplete() override;
  void onSelected(int index, const Value& data) override;

 private:
  void returnList();
  void setTransiting(bool transiting);

  Ref<MessageFooter> footer_;
  Ref<TabButtonGroup> tabGroup_;
  bool isTransiting_ = false;
};
