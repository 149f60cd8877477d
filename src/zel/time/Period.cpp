/*
 * Checks the order of a period's ends and cuts out the stretch that two periods share.
 */
#include "zel/time/Period.h"

#include <stdexcept>

Period::Period(const QDateTime& start, const QDateTime& end) : start_(start), end_(end) {
  if (end < start) throw std::invalid_argument("Error end < start");
}

std::optional<Period> Period::getOverlapPeriod(const Period& other) const {
  // An equal end must be caught here: `isDuring` leaves the end out, so 5 to 20 laid over 10 to 20
  // would otherwise share nothing.
  if (other.start_ < start_ && other.end_ >= end_) return *this;
  if (isDuring(other.start_)) return Period(other.start_, std::min(other.end_, end_));
  if (isDuring(other.end_)) return Period(start_, other.end_);
  return std::nullopt;
}
