#include "platform/device/Device.h"

#include <gio/gdesktopappinfo.h>

#include <QClipboard>
#include <QDesktopServices>
#include <QDir>
#include <QGuiApplication>
#include <QProcess>
#include <QStandardPaths>
#include <QTemporaryFile>
#include <QUrl>
#include <filesystem>
#include <utility>

#include "platform/net/Servers.h"
#include "platform/time/Clock.h"

namespace {

Device& current() {
  static Device device;
  return device;
}

QString& last() {
  static QString address;
  return address;
}

/// An editor may have put itself before the browser for files that hold pages.
bool openInBrowser(const QUrl& file) {
  g_autoptr(GAppInfo) browser = g_app_info_get_default_for_uri_scheme("http");
  g_autoptr(GAppInfo) forFiles = g_app_info_get_default_for_type("text/html", false);
  // Qt also passes on the right to come to the front.
  if (!browser || !forFiles || g_app_info_equal(browser, forFiles)) {
    return QDesktopServices::openUrl(file);
  }
  // As a process of its own, or Ctrl-C in the game's terminal would end the browser too.
  const char* entry = g_desktop_app_info_get_filename(G_DESKTOP_APP_INFO(browser));
  return QProcess::startDetached("gio", {"launch", entry, file.toString()});
}

}  // namespace

const Device& Device::get() {
  return current();
}
void Device::set(Device device) {
  current() = std::move(device);
}

qint64 Device::freeSpace() {
  if (get().space) return *get().space;
  // Before the first start the game's own folder isn't there yet.
  QDir folder(QStandardPaths::writableLocation(QStandardPaths::AppDataLocation));
  while (!folder.exists() && !folder.isRoot())
    folder.setPath(QDir::cleanPath(folder.path() + "/.."));
  std::error_code error;
  auto space = std::filesystem::space(folder.path().toStdString(), error);
  return error ? -1 : static_cast<qint64>(space.available);
}

QString Device::clipboard() {
  return QGuiApplication::clipboard()->text();
}
void Device::setClipboard(const QString& text) {
  QGuiApplication::clipboard()->setText(text);
}

bool Device::openAddress(const QString& address) {
  // Addresses come from servers too; one of them must not start a local file or another program.
  QUrl url(address, QUrl::StrictMode);
  bool isSystemScreen = std::ranges::any_of(get().activities, [&](const QString& action) {
    return address == "intent:#Intent;action=" + action + ";end";
  });
  bool isWebOrMail = QStringList{"http", "https", "mailto"}.contains(url.scheme());
  if (!url.isValid() || !(isWebOrMail || isSystemScreen)) return false;
  static double lastTap = -1000;
  if (Clock::now() - std::exchange(lastTap, Clock::now()) < 1000) return true;
  last() = address;
  if (QGuiApplication::platformName() == "offscreen") return true;
  if (!url.scheme().startsWith("http")) {
    // Qt tells whether the system was asked, but not whether it has a program for this.
    g_autoptr(GAppInfo) program =
        g_app_info_get_default_for_uri_scheme(url.scheme().toUtf8().constData());
    return QDesktopServices::openUrl(url) && program;
  }
  // The address may hold a login or the key to the game's server, and everybody can read with what
  // a browser was started. So that is a file of the player's own, which leads on to the page. A
  // browser may take long to read it, so each page has another until the game ends.
  auto* way = new QTemporaryFile(QDir::tempPath() + "/XXXXXX.html", qApp);
  const QString target = Servers::placeOf(url).toString(QUrl::FullyEncoded).toHtmlEscaped();
  // Plain window managers tell by how it begins that it's a page.
  const QString text =
      "<!DOCTYPE html><meta http-equiv=\"refresh\" content=\"0; url=" + target + "\">";
  return way->open() && way->write(text.toUtf8()) > 0 && way->flush() &&
         openInBrowser(QUrl::fromLocalFile(way->fileName()));
}

const QString& Device::lastAddress() {
  return last();
}
