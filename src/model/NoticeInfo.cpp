/*
 * Decides whether a banner is due for the viewing player, with the count of past showings supplied
 * from outside through a replaceable function.
 */
#include "model/NoticeInfo.h"

#include "model/UserData.h"

namespace {

std::function<int(int)>& showCounter() {
  // Being local, it is built at first use, so a counter can be set even during static
  // initialisation. Until then each banner counts as never shown.
  static std::function<int(int)> count = [](int) { return 0; };
  return count;
}

}  // namespace

void MyRoomBanner::setShowCounter(std::function<int(int)> count) {
  showCounter() = std::move(count);
}

bool MyRoomBanner::isNeedShow(const QDateTime& date) const {
  const Ref<UserData>& player = UserData::viewer();
  // The end is exclusive, but a count equal to showLimit still passes. The counter is asked last,
  // only for a banner that meets all the other conditions.
  return startDate <= date && date < endDate && needLv <= player->level &&
         player->flags.get(needFlag) && !player->flags.get(notNeededFlag) &&
         showCounter()(id) <= showLimit;
}
