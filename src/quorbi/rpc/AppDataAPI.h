/*
 * Stores a game's data and fetches it as raw bytes. The getters share `get`, which picks the data
 * by a single query field.
 */
#pragma once

#include "quorbi/model/RestMethod.h"
#include "quorbi/rpc/QuorbiRestAPI.h"

/// The platform's store for data of a game.
class AppDataAPI : public QuorbiRestAPI {
 public:
  QString name() const override { return "appData"; }

  Future<QString> postData(const QByteArray& content, const QString& name = {},
                           const QString& contentType = "application/octet-stream") {
    HttpHeaders query;
    // A null name sends no "name" field, while an empty one that isn't null is sent as it is.
    if (!name.isNull()) query.emplace_back("name", name);
    return postWithAuth<QString>(make<RestMethod>("post", "", content, query, contentType));
  }
  Future<QByteArray> getDataByKey(const QString& key) { return get("key", key); }
  Future<QByteArray> getDataByName(const QString& name) { return get("name", name); }
  Future<QByteArray> getLatestData() { return get("version", "latest"); }

 private:
  Future<QByteArray> get(const QString& field, const QString& value) {
    HttpHeaders query{{field, value}};
    // The action is empty, so the query follows the service's address directly, as in
    // "?version=latest".
    return postWithAuth<QByteArray>(make<RestMethod>("get", "", QByteArray(), query));
  }
};
