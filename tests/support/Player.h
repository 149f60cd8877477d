#pragma once

#include <QJsonObject>

class StandIn;

/// A prepared player as the server has him (`standin/data/players/README.md`). Every question goes
/// to the server, past the game and past all trouble. JSON is written with ' for ".
class Player {
 public:
  Player() = default;
  /// Makes him on that server. With `onNextDevice`, the next game without a login plays as him.
  Player(StandIn& server, const QString& name, const QString& changes, bool onNextDevice);

  const QString& id() const { return id_; }

  /// A field of his record, such as "tolmi" or "work.workInfoId". Throws when there is none.
  QJsonValue field(const QString& path) const;
  qint64 number(const QString& path) const { return field(path).toInteger(); }
  QString text(const QString& path) const { return field(path).toString(); }
  bool hasFlag(int flag) const;
  /// How many he has of the item of that name.
  int count(const QString& item) const;
  int itemId(const QString& item) const;
  QJsonObject record() const { return ask("record"); }

  /// Behind the game's back: `change("{'tolmi': 0, 'items': 'いと×3'}")`.
  void change(const QString& changes);
  /// He makes a call from another device: `call("tamvelo/userData strokeOther", "['1001']")`. Gives
  /// back its result, and throws when the server refuses.
  QJsonValue call(const QString& name, const QString& parameters = "[]");

 private:
  QJsonObject ask(const QByteArray& what, QJsonObject given = {}) const;

  StandIn* server_ = nullptr;
  QString id_, login_;
};
