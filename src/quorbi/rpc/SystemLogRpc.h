#pragma once

#include "quorbi/model/SystemLogLevel.h"
#include "quorbi/rpc/QuorbiRpc.h"

/// The platform's log of what goes wrong in its games.
class SystemLogRpc : public QuorbiRpc {
 public:
  QString name() const override { return "systemLog"; }

  /// The person's id is null while nobody is signed in. Data other than a record are sent as one,
  /// with the single field "data".
  Future<> log(const QDateTime& date, const QString& appId, SystemLogLevel level,
               const QJsonValue& personId, const QString& tag, const QJsonValue& data) {
    QJsonValue record = data.isObject() || data.isNull() ? data : QJsonObject{{"data", data}};
    return post(make<JsonRpcRequest>("log", date.toMSecsSinceEpoch(), appId, nameOf(level),
                                     personId, tag, record));
  }
};
