#pragma once

#include "quorbi/rpc/QuorbiRpc.h"

/// The platform's service for trying out calls.
class JsonRpcTestRpc : public QuorbiRpc {
 public:
  QString name() const override { return "jsonRpcTest"; }

  Future<QJsonValue> add(int a, int b) { return post(make<JsonRpcRequest>("add", a, b)); }
  Future<QJsonValue> echo(const QJsonValue& value) {
    return post(make<JsonRpcRequest>("echo", value));
  }
  Future<QJsonValue> error() { return post(make<JsonRpcRequest>("error")); }
};
