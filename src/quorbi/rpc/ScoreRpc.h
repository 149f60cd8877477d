#pragma once

#include "quorbi/model/ScoreCategory.h"
#include "quorbi/model/Scores.h"
#include "quorbi/rpc/QuorbiRpc.h"
#include "quorbi/util/TimedCache.h"

/// The platform's scores and rankings.
class ScoreRpc : public QuorbiRpc {
 public:
  using Scores = std::vector<AppScore>;

  QString name() const override { return "score2"; }

  Future<AppScore> putScore(const ScoreCategory& category, double score);
  /// The same score in several categories that share one fixed point. Brings them by category id.
  Future<std::map<QString, AppScore>> putScores(const std::vector<ScoreCategory>& categories,
                                                double score);
  /// The ranking of the last ten minutes, whatever category that was of.
  Future<SocialRanking> getSocialRanking(const ScoreCategory& category, bool noCache = false);

  /// Of this game, or of another one.
  Future<AppScore> getScore(const QString& categoryId, const QString& appId = {}) {
    if (appId.isNull()) return ask<OrNull<AppScore>>("getScore", categoryId);
    return ask<OrNull<AppScore>>("getScore", appId, categoryId);
  }
  Future<Value> listCachedScoreCategories(const QString& appId) {
    return post<Value>(JsonRpcRequest::reading("getScore", appId));
  }
  Future<Scores> listRanking(const QString& appId, const QString& categoryId, int offset,
                             int limit) {
    return post<Scores>(JsonRpcRequest::reading("listRanking", appId, categoryId, offset, limit));
  }

 private:
  /// Shows the platform that the score comes from the one who is signed in.
  QString hashOf(const std::vector<QString>& categoryIds, double longScore) const;

  TimedCache<SocialRanking> socialRankingCache_{"SocialRankingCache", 10};
};
