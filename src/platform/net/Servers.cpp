#include "platform/net/Servers.h"

#include <QUrl>

#include "platform/net/Network.h"

namespace {

QString& base() {
  static QString address = "http://127.0.0.1:8640";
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
}
