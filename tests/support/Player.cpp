/*
 * Turns questions about a player into requests to the test server. They go through `ask`, which
 * adds the login that the constructor received, and `call` fetches a token that way before it
 * speaks JSON-RPC. No record is kept here, so a read shows what the server holds at that moment.
 */
#include "support/Player.h"

#include "support/StandIn.h"
#include "support/World.h"

Player::Player(StandIn& server, const QString& name, const QString& changes, bool onNextDevice)
    : server_(&server) {
  QJsonObject made =
      ask("prepare", {{"name", name}, {"changes", json(changes)}, {"onNextDevice", onNextDevice}});
  id_ = made["id"].toString();
  login_ = made["login"].toString();
}

QJsonObject Player::ask(const QByteArray& what, QJsonObject given) const {
  if (!server_) throw std::logic_error("nobody plays yet");
  given["login"] = login_;
  return server_->ask("POST", "/_control/players/" + what, QJsonDocument(given).toJson());
}

// Numbers in the path index arrays, as in "items.1001.1". A missing step yields undefined, which
// lasts through the remaining steps and throws at the end.
QJsonValue Player::field(const QString& path) const {
  QJsonValue value = record();
  for (const QString& key : path.split('.')) {
    value = value.isArray() ? value.toArray().at(key.toInt()) : value.toObject().value(key);
  }
  if (value.isUndefined()) throw std::runtime_error("the player has no " + path.toStdString());
  return value;
}

bool Player::hasFlag(int flag) const {
  return field("flags").toArray().contains(flag);
}

int Player::itemId(const QString& item) const {
  return ask("item", {{"name", item}})["id"].toInt();
}

// Items are keyed by id, with the number owned second in the entry; an item he doesn't have counts
// as 0.
int Player::count(const QString& item) const {
  const QJsonValue items = field("items");
  return items[QString::number(itemId(item))][1].toInt();
}

void Player::change(const QString& changes) {
  ask("change", {{"changes", json(changes)}});
}

// "tamvelo/userData strokeOther" splits at the first space into the service's path and the method.
QJsonValue Player::call(const QString& name, const QString& parameters) {
  QJsonObject request{{"jsonrpc", "2.0"},
                      {"id", -1},
                      {"method", name.section(' ', 1)},
                      {"params", json(parameters)}};
  QJsonObject reply = server_->ask("POST", "/_jsonrpc/" + name.section(' ', 0, 0).toUtf8(),
                                   QJsonDocument(request).toJson(),
                                   ask("tokens")["accessToken"].toString().toUtf8());
  if (reply.contains("error"))
    throw std::runtime_error(QJsonDocument(reply).toJson().toStdString());
  return reply["result"];
}
