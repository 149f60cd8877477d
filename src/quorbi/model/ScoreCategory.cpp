/*
 * Cuts scores toward zero at the places that count: with `fixedPoint` 2, 1.239 gives 123 and 1.23.
 */
#include "quorbi/model/ScoreCategory.h"

#include <cmath>

double ScoreCategory::toLongScore(double score) const {
  return std::trunc(score * std::pow(10, fixedPoint)) + 0.0;  // and never -0
}

double ScoreCategory::normalizeScore(double score) const {
  return toLongScore(score) / std::pow(10, fixedPoint);
}
