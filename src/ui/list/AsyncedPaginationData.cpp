#include "ui/list/AsyncedPaginationData.h"

namespace {

constexpr double FetchSeconds = 20;
constexpr int WaitsForOneRequest = 2;

}  // namespace

Future<ValueList> AsyncedPaginationData::_getNextData() {
  if (takeFromCache()) return Futures::success(*current_);
  stopWaiting();
  Future<ValueList> page = waiting_.emplace().future();
  limit_ = Clock::after(this, FetchSeconds, &AsyncedPaginationData::onTimeout);
  // A second request would bring the page after the one that is still on its way.
  if (open_ == 0) ask();
  return page;
}

bool AsyncedPaginationData::takeFromCache() {
  if (currentPage() >= std::ssize(cache_)) return false;
  current_ = cache_[currentPage()];
  return true;
}

void AsyncedPaginationData::ask() {
  int request = open_ = ++requests_;
  timeouts_ = 0;
  fetchData().then(
      this,
      [this, request, place = cache_.size()](const ValueList& page) {
        if (open_ == request) open_ = 0;
        // A request that was given up and the one that took its place bring the same page.
        if (cache_.size() == place) cache_.push_back(page);
        if (waiting_ && takeFromCache()) stopWaiting()->complete(*current_);
      },
      [this, request](const Error& error) {
        if (open_ != request) return;
        open_ = 0;
        if (auto page = stopWaiting()) page->completeError(error);
      });
}

void AsyncedPaginationData::onTimeout() {
  if (++timeouts_ == WaitsForOneRequest) open_ = 0;
  stopWaiting()->completeError(Error(Error::Kind::Timeout, "request timeout"));
}

std::optional<Completer<ValueList>> AsyncedPaginationData::stopWaiting() {
  Clock::stop(std::exchange(limit_, 0));
  return std::exchange(waiting_, std::nullopt);
}
