/*
 * Tells when something is on, from stretches of time in the order of the table. The questions
 * about start, end, soon and limited all rest on the one stretch that `getCurrentOrNextOrLast`
 * picks by the game's clock.
 */
#include "model/Duration.h"

#include "zel/time/GameClock.h"

bool Durations::readJson(const QJsonValue& json) {
  return Json::read(json, all);
}

bool Durations::isDuring(const QDateTime& date) const {
  return std::any_of(all.begin(), all.end(),
                     [&](const Duration& duration) { return duration.isDuring(date); });
}

// With 1 to 3 May and 10 to 12 May, 5 May gives the second, and so does 20 May, as the last. The
// pointer leads into `all` and holds only while that list is unchanged.
const Duration* Durations::getCurrentOrNextOrLast() const {
  QDateTime now = GameClock::now();
  for (const Duration& duration : all) {
    if (duration.end >= now) return &duration;
  }
  return all.empty() ? nullptr : &all.back();
}

std::vector<Duration> Durations::getNotEnded() const {
  QDateTime now = GameClock::now();
  std::vector<Duration> rest;
  std::copy_if(all.begin(), all.end(), std::back_inserter(rest),
               [&](const Duration& duration) { return duration.end >= now; });
  return rest;
}

QDateTime Durations::getStartDate() const {
  const Duration* duration = getCurrentOrNextOrLast();
  return duration ? duration->start : QDateTime();
}

QDateTime Durations::getEndDate() const {
  const Duration* duration = getCurrentOrNextOrLast();
  return duration ? duration->end : QDateTime();
}

bool Durations::isSoon() const {
  QDateTime start = getStartDate(), now = GameClock::now();
  // False once it has begun, and also when exactly 24 hours remain.
  return start.isValid() && now < start && start < now.addMSecs(86'400'000);
}

bool Durations::isLimited() const {
  // A start in June 2030 puts "for ever" at June 2031, so an end in March 2031 still counts as
  // limited.
  QDateTime start = getStartDate(), end = getEndDate();
  // Servers mean "for ever" by that day and all later ones, where it's on for a year or more.
  QDateTime forever = std::max(QDate(2031, 1, 31).startOfDay(), start.addYears(1));
  return start.isValid() && end.isValid() && start > QDate(2010, 1, 1).startOfDay() &&
         end < forever;
}
