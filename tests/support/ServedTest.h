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
    must($master().syncMaster());
  }

  /// The device signs in as another prepared player.
  void playAs(const QString& name, const QString& with = "{}") {
    me = Player(standIn, name, with, true);
    if (quorbi->isConnected()) quorbi->disconnect();
    must(quorbi->connect());
    must($userData().getSelf());
  }
  Player meet(const QString& name, const QString& with = "{}") {
    return {standIn, name, with, false};
  }

  static UserData& player() { return *UserData::viewer(); }
  static Ref<ItemInfo> item(const QString& name) {
    return Master::itemInfoManager()->findItemInfoByName(name);
  }
};
