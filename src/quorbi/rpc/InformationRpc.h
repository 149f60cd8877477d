#pragma once

#include "quorbi/model/AppInfo.h"
#include "quorbi/rpc/QuorbiRpc.h"
#include "quorbi/util/TimedCache.h"

/// The platform's news about its games.
class InformationRpc : public QuorbiRpc {
 public:
  using News = std::vector<AppInfo>;

  QString name() const override { return "information"; }

  Future<News> listPublicAppInfo(int limit);
  /// The answer of the last half hour, whatever limit that had.
  Future<News> listCachedPublicAppInfo(int limit, bool noCache = false);

 private:
  TimedCache<News> appInfoCache_{"AppInfoCache", 30};
};
