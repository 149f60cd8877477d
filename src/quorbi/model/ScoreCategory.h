#pragma once

#include <QString>
#include <vector>

enum class ScorePeriod : unsigned char { DAILY, WEEKLY, MONTHLY, YEARLY, ALL };
enum class ScoreOrder : unsigned char { DESCEND, ASCEND };

/// Something in which players compete for the highest or the lowest score.
struct ScoreCategory {
  QString id, name;
  ScorePeriod period = ScorePeriod::ALL;
  ScoreOrder order = ScoreOrder::DESCEND;
  unsigned fixedPoint = 0;  // how many decimal places count
  QString format;

  /// The score as the platform counts it: a whole number of the smallest steps.
  double toLongScore(double score) const;
  /// The score without the places that don't count.
  double normalizeScore(double score) const;
};

/// Those of this game: it has none.
struct ScoreCategories {
  ScoreCategories() = delete;

  static inline const std::vector<ScoreCategory> values;
  static inline const std::vector<QString> ids;
};
