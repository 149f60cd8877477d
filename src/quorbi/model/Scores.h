#pragma once

#include "quorbi/model/SocialNames.h"

/// One player's score in one category.
struct AppScore {
  QString applicationId, categoryId, userId;
  double score = 0;
  QString formattedScore;
  int rank = 0;
  QDateTime periodStart;
  FIELDS(applicationId, categoryId, userId, score, formattedScore, rank, periodStart)
};

struct SocialScore {
  QString personId;
  int rank = 0;
  double score = 0;
  SocialNames socialNames;
  FIELDS(personId, rank, score, socialNames)
};

/// How the player stands among those whom he knows elsewhere.
struct SocialRanking {
  QString categoryId;
  QDateTime periodStart, periodEnd;
  std::vector<SocialScore> ranks;
  FIELDS(categoryId, periodStart, periodEnd, ranks)
};
