#pragma once

#include "ui/list/PaginationData.h"

/// Pages that are cut from a list on the device.
class SyncedPaginationData : public PaginationData {
 public:
  bool isAvailableNext() final { return currentPage() + 1 < totalPage(); }
  int totalPage() override;

 protected:
  /// Called once, when the records are first needed.
  virtual ValueList createAllData() = 0;
  const ValueList& allData();

 private:
  Future<ValueList> _getNextData() final;

  std::optional<ValueList> all_;
};
