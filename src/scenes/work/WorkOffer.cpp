/*
 * Works out the pay and the opening state shown for a job, from the values passed in and the game
 * clock, without changing anything.
 */
#include "scenes/work/WorkOffer.h"

#include "model/campaign/Campaign.h"
#include "model/player/UserData.h"
#include "util/DisplayStringUtil.h"
#include "zel/time/GameClock.h"
#include "zel/util/DateUtil.h"

// The badge applies first, then the campaign, and each division rounds down: 101 with the petit
// badge gives 151, and a campaign of 150 makes that 226. The badge alone does not count as raised.
WorkOffer::Salary WorkOffer::salary(int atRank, const UserData& player, const Campaign* campaign) {
  qint64 amount = atRank;
  if (player.isEnableFriendBadge()) {
    amount *= 3;
  } else if (player.enablePetitFriendBadge) {
    amount = amount * 3 / 2;
  }
  bool isRaised = campaign && campaign->workSalary > 100;
  if (isRaised) amount = amount * campaign->workSalary / 100;
  return {static_cast<int>(amount), isRaised};
}

WorkOffer::Period WorkOffer::period(const WorkInfo& job, int doneToday) {
  QString daily;
  if (job.isDailyLimited())
    daily = QString("今日の回数: %1 / %2").arg(doneToday).arg(job.dailyLimit);
  QDateTime now = GameClock::now();
  if (!job.isLimited() || job.isDuring(now)) return {.caption = daily};

  QDateTime start = job.getStartDate();
  // The job is not open now, so a start that is already past means that its last period is over.
  if (start <= now) return {.canGo = false, .caption = "終了しました"};
  QString when = DateUtil::isSameDay(start, now) ? DisplayStringUtil::date_HMM(start)
                                                 : DisplayStringUtil::date_MDHMM(start);
  if (start == job.durations.all.front().start) return {.canGo = false, .caption = when + " 開始"};
  QString next = "次回 " + when + "〜";
  // The daily count keeps the caption, so the next opening moves to the alert.
  if (job.isDailyLimited()) return {.canGo = false, .caption = daily, .alert = next};
  return {.canGo = false, .caption = next};
}
