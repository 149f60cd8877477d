#pragma once

#include "ui/list/AbstractPaginationHelper.h"

/// The pages of visits. A row leads into its visitor's room; a visitor whose record can't be had
/// gets none.
class VisitorHistoryUI : public AbstractPaginationHelper {
 public:
  explicit VisitorHistoryUI(const Ref<Container>& container);

 protected:
  ValueList createListData(const ValueList& datas) override;
  void onSelected(int index, const Value& data) override;
};
