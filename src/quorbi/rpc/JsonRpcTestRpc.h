/*
 * Sends trial calls with unlike answers: a number that must be there, whatever JSON came, and one
 * that isn't looked at.
 */
#pragma once

#include "quorbi/rpc/QuorbiRpc.h"

/// The platform's service for trying out calls.
class JsonRpcTestRpc : public QuorbiRpc {
 public:
  QString name() const override { return "jsonRpcTest"; }

  Future<int> add(int a, int b) { return post<int>(make<JsonRpcRequest>("add", a, b)); }
  Future<QJsonValue> echo(const QJsonValue& value) {
    return post<QJsonValue>(make<JsonRpcRequest>("echo", value));
  }
  Future<> error() { return post(make<JsonRpcRequest>("error")); }
};
