#pragma once

#include <QJsonArray>
#include <QJsonDocument>

#include "model/Master.h"
#include "model/player/UserData.h"
#include "zel/time/GameClock.h"

inline std::ostream& operator<<(std::ostream& out, const QString& text) {
  return out << text.toStdString();
}

/// JSON as the server sends it, with ' for ".
inline QJsonValue json(const QString& text) {
  QJsonParseError fault;
  QByteArray bytes = "[" + text.toUtf8().replace('\'', '"') + "]";
  QJsonDocument document = QJsonDocument::fromJson(bytes, &fault);
  if (document.isNull()) throw std::invalid_argument(fault.errorString().toStdString());
  return document.array()[0];
}

/// A small world of items and tables, a player in it, and a clock that stands still.
struct World {
  static inline QDateTime now;

  World() {
    now = QDateTime::fromString("2021-05-10T12:00:00Z", Qt::ISODate);
    GameClock::setSource([] { return now; });
    items("{}");
    player("{'items':{}}");
  }

  /// The server's object of entries by id. Each has to name its "type".
  static void items(const QString& entries, const QString& more = "'version':1") {
    QJsonObject catalogue = json("{" + more + "}").toObject();
    QJsonObject named = json(entries).toObject();
    for (auto entry = named.begin(); entry != named.end(); ++entry) {
      QJsonObject fields = entry.value().toObject();
      fields["id"] = entry.key().toInt();
      entry.value() = fields;
    }
    catalogue["itemInfoMap"] = named;
    Master::set(*ItemInfoManager::parse(QJsonDocument(catalogue).toJson()));
  }
  template <class T>
  static Ref<T> table(const QString& text) {
    auto table = Json::read<Ref<T>>(json(text));
    Master::set(table);
    return table;
  }
  static Ref<UserData> player(const QString& text) {
    UserData::setViewer(Json::read<Ref<UserData>>(json(text)));
    return UserData::viewer();
  }
  /// So many milliseconds from now, as the master tables write dates.
  static QString in(qint64 ms) { return QString::number(now.toMSecsSinceEpoch() + ms); }
};

constexpr qint64 Hour = 3'600'000, Day = 24 * Hour;
