/*
 * Builds the whole list at the first need, keeps it, and cuts each page out of it.
 */
#include "ui/list/SyncedPaginationData.h"

const ValueList& SyncedPaginationData::allData() {
  if (!all_) all_ = createAllData();
  return *all_;
}

int SyncedPaginationData::totalPage() {
  return (static_cast<int>(allData().size()) + lengthPerPage() - 1) / lengthPerPage();
}

Future<ValueList> SyncedPaginationData::_getNextData() {
  const ValueList& all = allData();
  // Both ends stop at the list's end: of 45 records at 20 per page, page 2 takes 40 to 45 and page
  // 3 is empty.
  auto at = [&](int place) { return all.begin() + std::min<std::ptrdiff_t>(place, all.size()); };
  current_.emplace(at(index()), at(index() + lengthPerPage()));
  return Futures::success(*current_);
}
