#pragma once

#include "async/Futures.h"

/// Hands out a long list one page at a time, and knows which page that is. Derive from
/// `SyncedPaginationData` for records on the device, or `AsyncedPaginationData` for the server's.
/// An `AbstractPaginationHelper` shows the pages.
class PaginationData : public Object {
 public:
  /// The page at the present position. No page ever comes during the call.
  Future<ValueList> getInitialData() { return _getNextData(); }
  /// These move first, and then fetch.
  Future<ValueList> getNextData() {
    ++currentPage_;
    return _getNextData();
  }
  Future<ValueList> getPrevData() {
    setCurrentPage(currentPage_ - 1);
    return _getNextData();
  }
  /// Undoes the move to a page that failed or was empty.
  void rollback() {
    if (current_) setCurrentPage(currentPage_ - 1);
  }

  /// Nothing before the first page has come.
  const std::optional<ValueList>& getCurrentData() const { return current_; }
  /// Counted from 0.
  int currentPage() const { return currentPage_; }
  void setCurrentPage(int page) { currentPage_ = std::max(page, 0); }

  virtual bool isAvailableNext() = 0;
  virtual int lengthPerPage() const = 0;
  /// -1 when it isn't known beforehand.
  virtual int totalPage() = 0;

 protected:
  /// Makes the page at the present position the current one.
  virtual Future<ValueList> _getNextData() = 0;
  /// The place of that page's first record in the whole list.
  int index() const { return currentPage_ * lengthPerPage(); }

  std::optional<ValueList> current_;

 private:
  int currentPage_ = 0;
};
