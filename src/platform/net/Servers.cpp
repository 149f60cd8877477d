#include "platform/net/Servers.h"

#include "platform/net/Network.h"

namespace {

// Earlier versions had the port in it. Their copies, which may still be played, keep their login.
constexpr char Own[] = "http://127.0.0.1";

QString& base() {
  static QString address = Own;
  return address;
}

/// Another server on this machine, with its key.
QUrl& given() {
  static QUrl address;
  return address;
}

}  // namespace

QString Servers::platform() {
  return base() + "/";
}

QString Servers::content() {
  return base() + "/cdn";
}

QString Servers::contentBucket() {
  return base() + "/bucket";
}

QString Servers::legalNotice() {
  return content() + "/tamvelo/tokusho.html";
}

QString Servers::web() {
  return base() + "/web/";
}

QUrl Servers::placeOf(QUrl address) {
  const QUrl place = given().isEmpty() ? QUrl(qEnvironmentVariable("POMUL_SERVER")) : given();
  const QString name = address.authority();
  // What a server here calls itself is always the same.
  bool isThere = name == QUrl(Own).authority() || name == place.authority();
  if (place.isEmpty() || !isThere) return address;
  address.setPort(place.port());
  address.setPath(place.path() + address.path(QUrl::FullyEncoded), QUrl::TolerantMode);
  return address;
}

bool Servers::isOwn() {
  return qEnvironmentVariableIsSet("POMUL_SERVER") && base() == Own;
}

bool Servers::isOnThisMachine(const QString& address) {
  return Network::isLoopback(QUrl(address).host());
}

QString Servers::comicService() {
  return base() + "/comic";
}

QString Servers::comicPictures() {
  return base() + "/comic/panels/";
}

QString Servers::comicSite() {
  return base() + "/comic";
}

void Servers::set(const QString& address) {
  base() = address.endsWith('/') ? address.chopped(1) : address;
  const QUrl place(base());
  bool hasKey = isOnThisMachine(base()) && !place.path().isEmpty();
  given() = hasKey ? place : QUrl();
  if (hasKey) base() = place.adjusted(QUrl::RemovePath).toString();
}
