/*
 * Asks for this game's news by its id, either afresh or through `appInfoCache_`.
 */
#include "quorbi/rpc/InformationRpc.h"

#include "async/Futures.h"
#include "quorbi/Quorbi.h"

Future<InformationRpc::News> InformationRpc::listPublicAppInfo(int limit) {
  return post<News>(JsonRpcRequest::reading("listPublicAppInfo", quorbi->setting().id, limit));
}

Future<InformationRpc::News> InformationRpc::listCachedPublicAppInfo(int limit, bool noCache) {
  // `noCache` skips only the lookup: the new answer still goes into the cache for later callers.
  const News* known = noCache ? nullptr : appInfoCache_.get();
  if (known) return Futures::success(*known);
  return post<News>(JsonRpcRequest::reading("listCachedPublicAppInfo", quorbi->setting().id, limit))
      .apply([this](const News& news) { appInfoCache_.set(news); });
}
