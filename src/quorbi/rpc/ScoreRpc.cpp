/*
 * Puts scores and reads rankings. A score is first turned into its category's long form, and that
 * same number goes both into the request and, after the access token and the category ids, into
 * the digest sent with it. Social rankings are kept per person and looked up there before the
 * server is asked.
 */
#include "quorbi/rpc/ScoreRpc.h"

#include <QCryptographicHash>

#include "async/Futures.h"
#include "quorbi/Quorbi.h"
#include "quorbi/model/AppTokens.h"
#include "quorbi/model/QuorbiConfig.h"

QString ScoreRpc::hashOf(const std::vector<QString>& categoryIds, double longScore) const {
  const Ref<AppTokens>& tokens = quorbi->config()->appTokens;
  QString text = tokens ? tokens->accessToken : QString();
  for (const QString& id : categoryIds) text += id;
  // Written without fraction or exponent: for the ids "a" and "b" and the score 1250000 the text
  // ends in "ab1250000".
  text += QString::number(longScore, 'f', 0);
  return QCryptographicHash::hash(text.toUtf8(), QCryptographicHash::Md5).toHex();
}

Future<AppScore> ScoreRpc::putScore(const ScoreCategory& category, double score) {
  double longScore = category.toLongScore(score);
  return call<AppScore>("putScore", category.id, longScore, hashOf({category.id}, longScore));
}

Future<std::map<QString, AppScore>> ScoreRpc::putScores(
    const std::vector<ScoreCategory>& categories, double score) {
  // An empty list has no front to convert the score by, so it's answered without a request.
  if (categories.empty()) return Futures::success(std::map<QString, AppScore>());
  double longScore = categories.front().toLongScore(score);
  std::vector<QString> ids;
  for (const ScoreCategory& category : categories) ids.push_back(category.id);
  return call<Scores>("putScores", ids, longScore, hashOf(ids, longScore))
      .apply([](const Scores& scores) {
        std::map<QString, AppScore> byCategory;
        for (const AppScore& one : scores) byCategory[one.categoryId] = one;
        return byCategory;
      });
}

Future<SocialRanking> ScoreRpc::getSocialRanking(const ScoreCategory& category, bool noCache) {
  const Ref<Person>& user = quorbi->config()->user;
  QString personId = user ? user->id : QString();
  const SocialRanking* known = noCache ? nullptr : socialRankingCache_.get(personId);
  if (known) return Futures::success(*known);
  // The person is fixed when asking, so a late answer is still stored under the one it was asked
  // for.
  return ask<SocialRanking>("getSocialRanking", category.id)
      .apply(
          [=, this](const SocialRanking& ranking) { socialRankingCache_.set(ranking, personId); });
}
