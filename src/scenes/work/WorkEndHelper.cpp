/*
 * Keeps at most one end-of-job notice subscribed, by using `EndNotice::get()` as the owner and
 * removing that owner before adding it again.
 */
#include "scenes/work/WorkEndHelper.h"

#include "helper/companion/EndNotice.h"
#include "service/Services.h"
#include "service/activity/WorkService.h"

void WorkEndHelper::addWorkEndFunction() {
  removeWorkEndFunction();
  $work().sigEndWork.add(EndNotice::get(), [](const Work& work) {
    EndNotice::tell(work.endDate, "バイトが終了しました。ホームに戻り、おむかえしましょう。", 8);
  });
}

void WorkEndHelper::removeWorkEndFunction() {
  $work().sigEndWork.removeOwner(EndNotice::get());
}
