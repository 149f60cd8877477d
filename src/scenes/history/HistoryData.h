#pragma once

#include "ui/list/AsyncedPaginationData.h"

/// Pages whose rows name other players.
class PagesWithUsers : public AsyncedPaginationData {
 protected:
  /// The page, once those players' records are in `UserDataCache` or can't be had.
  Future<ValueList> afterLoading(const std::vector<QString>& userIds, const ValueList& page);
};

/// The play history. Hidden entries make a page short, so only an empty one tells of the end.
class HistoryData : public PagesWithUsers {
 public:
  int lengthPerPage() const override { return 20; }
  bool isAvailableNext() override { return true; }

 protected:
  Future<ValueList> fetchData() override { return fetch(!getCurrentData()); }

 private:
  Future<ValueList> fetch(bool first);
};

/// The visits to the player's room.
class VisitorHistoryData : public PagesWithUsers {
 public:
  int lengthPerPage() const override { return 10; }

 protected:
  Future<ValueList> fetchData() override;
};
