#pragma once

#include "model/Master.h"
#include "service/DateService.h"
#include "service/MasterService.h"
#include "service/UserDataService.h"
#include "service/analytics/Analytics.h"
#include "service/analytics/AnalyticsSink.h"
#include "support/LinkTest.h"
#include "support/Player.h"
#include "support/World.h"

/// All of the game's services and none of its screens, for a prepared player on a server of his
/// own. Whatever may happen there does.
struct ServiceTest : LinkTest {
  /// As the server has him.
  Player server;

  void startAs(const QString& name, const QString& with = "{}",
               const char* date = "2025-06-11T12:00:00+09:00") {
    Clock::setDate(QDateTime::fromString(date, Qt::ISODate));
    standIn.setDate(Clock::date());
    standIn.changeRules({{"luck", 0}});
    server = Player(standIn, name, with, true);
    Analytics::init();
    restart();
  }
  /// The game ends wherever it is, and starts again so many seconds later.
  void restart(double after = 0) {
    quorbi->dispose();
    UserData::setViewer(make<UserData>());
    driver.skip(after);
    Services::init(setting);
    quorbi = Quorbi::current();
    onServices();
    must(quorbi->connect());
    must($master().syncMaster());
    must($userData().getSelf());
  }
  /// The services are new, and nothing has been loaded yet.
  virtual void onServices() {}

  static UserData& player() { return *UserData::viewer(); }
  template <class T = ItemInfo>
  Ref<T> item(const QString& name) const {
    return Master::getItemInfoById(server.itemId(name)).as<T>();
  }

  /// The K-money that the statistics have heard of: "-30 おでかけ", "+100 課金".
  static QStringList kmoneyLog() {
    QStringList lines;
    for (auto [name, told] : AnalyticsSink::events()) {
      if (!name.endsWith("_virtual_currency")) continue;
      bool isSpent = name.startsWith("spend");
      lines << QString("%1%2 %3")
                   .arg(isSpent ? "-" : "+")
                   .arg(told["value"].toInt())
                   .arg(told[isSpent ? "item_name" : "reason"].toString());
    }
    return lines;
  }

  /// The game has come to the same money and things as the server.
  void expectAgreement() const {
    const QJsonObject theirs = server.record(), ours = Json::fields(player()).toObject();
    for (const char* field : {"tolmi", "kmoney", "mile", "medal", "friendPoint", "materialNum",
                              "maxMaterialNum", "atelierExp", "travelExp", "normalDonateKind"}) {
      if (theirs.contains(field)) EXPECT_EQ(ours[field].toInt(), theirs[field].toInt()) << field;
    }
    for (const QJsonValue& owned : theirs["items"].toObject()) {
      Ref<Item> known = player().getOrCreateItem(owned[0].toInt());
      EXPECT_EQ(known->num, owned[1].toInt()) << known->name();
      EXPECT_EQ(known->makeNum, owned[3].toInt()) << known->name();
    }
  }
};
