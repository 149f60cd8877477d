#pragma once

#include "platform/time/Clock.h"
#include "ui/list/PaginationData.h"

/// Pages that the server hands out one after the other, by a cursor of its own. Each is fetched
/// once and kept. One that comes too late is kept as well, since the cursor has passed it.
///
///     Future<ValueList> fetchData() override {
///       return parseResult(getCurrentData() ? $history().next(20) : $history().first(20));
///     }
class AsyncedPaginationData : public PaginationData {
 public:
  /// Until a page isn't full.
  bool isAvailableNext() override { return !current_ || std::ssize(*current_) >= lengthPerPage(); }
  int totalPage() final { return -1; }

 protected:
  /// The first page while there is no current one; otherwise that after the last one fetched.
  virtual Future<ValueList> fetchData() = 0;
  /// A service's list of records as a page.
  template <class Records>
  Future<ValueList> parseResult(const Future<Records>& result) {
    return result.chain(
        this, [](const Records& records) { return ValueList(records.begin(), records.end()); });
  }

 private:
  Future<ValueList> _getNextData() final;
  bool takeFromCache();
  void ask();
  void onTimeout();
  std::optional<Completer<ValueList>> stopWaiting();

  std::vector<ValueList> cache_;
  std::optional<Completer<ValueList>> waiting_;
  Clock::Timer limit_ = 0;
  int requests_ = 0;
  int open_ = 0;      // the request whose answer is still expected
  int timeouts_ = 0;  // of that one
};
