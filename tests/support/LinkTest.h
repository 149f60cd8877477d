#pragma once

#include <gtest/gtest.h>

#include <QJsonDocument>
#include <QJsonObject>

#include "async/Futures.h"
#include "platform/driver/Driver.h"
#include "quorbi/Quorbi.h"
#include "quorbi/model/ErrorCode.h"
#include "quorbi/model/JsonRpcError.h"
#include "quorbi/model/QuorbiConfig.h"
#include "quorbi/rpc/AccountRpc.h"
#include "quorbi/rpc/PeopleRpc.h"
#include "quorbi/rpc/QuorbiRestAPI.h"
#include "support/StandIn.h"
#include "support/World.h"
#include "zel/util/Notice.h"

/// Two services of the kind that the game has many of.
struct PingRpc : QuorbiRpc {
  QString name() const override { return "ping"; }
};
struct PingRest : QuorbiRestAPI {
  QString name() const override { return "ping"; }
};

/// A device that plays against a server of its own.
struct LinkTest : testing::Test {
  Driver driver;
  StandIn standIn;
  QStringList alerts;
  Setting setting{.id = "Tamvelo",
                  .name = QStringLiteral("ぽむる"),
                  .defaultApplication = make<QuorbiApplication>()};
  Ref<Quorbi> quorbi;
  Ref<PingRpc> ping;

  LinkTest() {
    Notice::setAlert([this](const QString&, const QString& message) { alerts << message; });
    startGame();
  }

  void startGame() {
    quorbi = Quorbi::init(setting);
    ping = make<PingRpc>();
    quorbi->wire(ping.get());
  }

  /// The outcome of a call; none of them may hang.
  template <class T>
  Result<T> wait(const Future<T>& future) {
    std::optional<Result<T>> outcome;
    future.then(
        quorbi.get(), [&](const T& value) { outcome.emplace(value); },
        [&](const Error& error) { outcome.emplace(error); });
    driver.until([&] { return outcome.has_value(); }, 110);  // longer than the patience of a call
    if (!outcome) throw std::runtime_error("the call hangs");
    return *outcome;
  }
  Result<> wait(const Future<>& future) {
    auto outcome = wait(future.chain(quorbi.get(), [] { return true; }));
    return outcome ? Result<>() : outcome.error();
  }
  /// What a call brings that has to succeed.
  template <class T>
  T must(const Future<T>& future) {
    Result<T> outcome = wait(future);
    if (!outcome) throw std::runtime_error(outcome.error().toString().toStdString());
    if constexpr (!std::is_void_v<T>) return *outcome;
  }
  /// From now on the server gives that result, in JSON with ' for ".
  void answer(const QString& call, const QString& result) {
    QJsonObject reply{{"jsonrpc", "2.0"}, {"id", 1}, {"result", json(result)}};
    standIn.trouble({{"body", QString::fromUtf8(QJsonDocument(reply).toJson())}}, call);
  }
  template <class T>
  int codeOf(const Future<T>& future) {
    auto outcome = wait(future);
    return outcome ? 0 : outcome.error().code;
  }

  /// The reply of a server that refuses the call.
  static QJsonObject refusal(int code, const QJsonValue& data = {}) {
    QJsonObject error{{"code", code}, {"message", "no"}, {"data", data}};
    QJsonObject reply{{"jsonrpc", "2.0"}, {"id", 1}, {"error", error}};
    return {{"body", QString::fromUtf8(QJsonDocument(reply).toJson())}};
  }
};
