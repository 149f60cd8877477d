/*
 * Builds page addresses by appending a path to `Quorbi::webUrl()`; the game list and the ranking
 * come ready-made from the current `Quorbi`. No slash is put between base and path, so the base
 * has to end in one. An empty id stands for the running game or the present player.
 */
#include "quorbi/QuorbiWebUrl.h"

#include <QUrl>

#include "quorbi/Quorbi.h"
#include "zel/util/NativeApplicationUtil.h"

namespace {

const Setting& setting() {
  return Quorbi::current()->setting();
}

QString orGame(const QString& gameId) {
  return gameId.isEmpty() ? setting().id : gameId;
}

QString inquiryTitle() {
  // Encoded because a `&` in the name would end the parameter: "A&B" goes out as `A%26B`.
  return QUrl::toPercentEncoding(
      QStringLiteral("%1(%2)について").arg(setting().name, NativeApplicationUtil::versionNumber()));
}

}  // namespace

QString QuorbiWebUrl::GAME_LIST() {
  return Quorbi::current()->gameListUrl();
}

QString QuorbiWebUrl::RANKING() {
  return Quorbi::current()->rankingUrl();
}

QString QuorbiWebUrl::GAME_PLACE(const QString& gameId) {
  return Quorbi::webUrl() + "g/" + orGame(gameId);
}

QString QuorbiWebUrl::USER_ROOM(const QString& userId) {
  QString id = userId.isEmpty() ? setting().userId() : userId;
  return Quorbi::webUrl() + "pomul?id=" + id + "#/game/" + setting().id;
}

QString QuorbiWebUrl::STORE(const QString& gameId) {
  return Quorbi::webUrl() + "s/" + orGame(gameId);
}

QString QuorbiWebUrl::ROOM_PHOTO(const QString& keyString) {
  return Quorbi::webUrl() + "p/" + keyString;
}

QString QuorbiWebUrl::INQUIRY() {
  return Quorbi::webUrl() + "#/inquiry?menu=0&title=" + inquiryTitle();
}

QString QuorbiWebUrl::TAMVELO_INQUIRY() {
  return Quorbi::webUrl() + "#/tm/inquiry?title=" + inquiryTitle();
}

QString QuorbiWebUrl::CONFIG() {
  return Quorbi::webUrl() + "#/config";
}
