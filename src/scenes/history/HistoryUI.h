#pragma once

#include "ui/list/AbstractPaginationHelper.h"

/// The pages of the play history. Its rows take no taps.
class HistoryUI : public AbstractPaginationHelper {
 public:
  explicit HistoryUI(const Ref<Container>& container);

 protected:
  void setUp() override;
  ValueList createListData(const ValueList& datas) override;
  void onSelected(int, const Value&) override {}
};
