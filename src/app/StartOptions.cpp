/*
 * Turns the texts typed for window size, server and system into values or one-line complaints. The
 * checks keep no state between calls, and `screenFault` judges by `screenOf`, so the two can't
 * disagree about what a size is.
 */
#include "app/StartOptions.h"

#include <QRegularExpression>
#include <QUrl>

#include "zel/screen/IPhoneXUtil.h"

namespace StartOptions {

QSize screenOf(const QString& text) {
  static const QRegularExpression form("^([0-9]{3,4})x([0-9]{3,4})$");
  auto found = form.match(text);
  QSize size(found.captured(1).toInt(), found.captured(2).toInt());
  // Without a match both captures are empty and read as 0, so clamping turns 0x0 into 320x240 and
  // the comparison fails, while 1280x720 comes through unchanged. A default `QSize` is -1 by -1,
  // hence not valid.
  return size == size.expandedTo({320, 240}).boundedTo({7680, 4320}) ? size : QSize();
}

QString screenFault(const QString& text) {
  if (screenOf(text).isValid()) return {};
  return "--screen takes a size from 320x240 to 7680x4320, written as 1280x720, not \"" + text +
         "\".";
}

QString serverFault(const QString& address) {
  static const QRegularExpression thisMachine(R"(^(localhost|::1|127(\.\d+){3})$)");
  QUrl url(address, QUrl::StrictMode);
  if (url.host().isEmpty() || (url.scheme() != "https" && url.scheme() != "http")) {
    return "--server takes a whole address, such as https://example.com, not \"" + address + "\".";
  }
  if (url.scheme() == "https" || url.host().contains(thisMachine)) return {};
  return "--server takes http:// for this machine alone; any other needs https://.";
}

QString systemFault(const QString& name) {
  if (name.toLower() == "android" || name.toLower() == "ios") return {};
  return "--system takes android or ios, not \"" + name + "\".";
}

QSize usualScreen() {
  constexpr int Height = 640;
  if (!IPhoneXUtil::isIPhoneXSeries()) return {960, Height};
  QSizeF points = IPhoneXUtil::getLogicalResolution();
  // Points of 812 by 375, for example, give 812 * 640 / 375 = 1385.9, so 1386 by 640.
  return {qRound(points.width() * Height / points.height()), Height};
}

}  // namespace StartOptions
