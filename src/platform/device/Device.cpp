#include "platform/device/Device.h"

#include <QClipboard>
#include <QDesktopServices>
#include <QGuiApplication>
#include <QUrl>

namespace {

Device& current() {
  static Device device;
  return device;
}

QString& last() {
  static QString address;
  return address;
}

}  // namespace

const Device& Device::get() {
  return current();
}
void Device::set(Device device) {
  current() = std::move(device);
}

QString Device::clipboard() {
  return QGuiApplication::clipboard()->text();
}
void Device::setClipboard(const QString& text) {
  QGuiApplication::clipboard()->setText(text);
}

bool Device::openAddress(const QString& address) {
  // Addresses come from servers too; one of them must not start a local file.
  QUrl url(address, QUrl::StrictMode);
  if (!url.isValid() || url.scheme().isEmpty() || url.scheme() == "file") return false;
  last() = address;
  if (QGuiApplication::platformName() == "offscreen") return true;
  return QDesktopServices::openUrl(url);
}

const QString& Device::lastAddress() {
  return last();
}
