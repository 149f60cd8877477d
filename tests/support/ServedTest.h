#pragma once

#include "service/MasterService.h"
#include "service/UserDataService.h"
#include "support/LinkTest.h"
#include "support/Player.h"
#include "support/World.h"

/// All services of the game without any screen, against a server on a day of no season.
struct ServedTest : LinkTest {
  Player me;

  ServedTest() {
    QDateTime date = QDateTime::fromString("2025-06-11T12:00:00+09:00", Qt::ISODate);
    Clock::setDate(date);
    standIn.setDate(date);
    standIn.changeRules({{"luck", 0}, {"tokenLifeSeconds", 1e9}});
    Services::init(setting);
    quorbi = Quorbi::current();
    get($master().syncMaster());
  }

  /// The device signs in as another prepared player.
  void playAs(const QString& name, const QString& with = "{}") {
    me = Player(standIn, name, with, true);
    if (quorbi->isConnected()) quorbi->disconnect();
    get(quorbi->connect());
    get($userData().getSelf());
  }
  Player meet(const QString& name, const QString& with = "{}") {
    return {standIn, name, with, false};
  }

  /// What a call brings that has to succeed.
  template <class T>
  T get(const Future<T>& future) {
    Result<T> outcome = wait(future);
    if (!outcome) throw std::runtime_error(outcome.error().toString().toStdString());
    if constexpr (!std::is_void_v<T>) return *outcome;
  }
  /// From now on the server gives that result, in JSON with ' for ".
  void answer(const QString& call, const QString& result) {
    QJsonObject reply{{"jsonrpc", "2.0"}, {"id", 1}, {"result", json(result)}};
    standIn.trouble({{"body", QString::fromUtf8(QJsonDocument(reply).toJson())}}, call);
  }
  static UserData& player() { return *UserData::viewer(); }
  static Ref<ItemInfo> item(const QString& name) {
    return Master::itemInfoManager()->findItemInfoByName(name);
  }
};
