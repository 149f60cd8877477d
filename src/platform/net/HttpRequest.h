#pragma once

#include <QByteArray>
#include <QString>
#include <utility>
#include <vector>

/// Names and values in their order. A name may come more than once.
using HttpHeaders = std::vector<std::pair<QString, QString>>;

/// One call as it goes out: a plain value that its caller fills in.
struct HttpRequest {
  QString url;
  QString method = "GET";
  HttpHeaders headers;
  QByteArray body;
  /// The call fails as soon as its reply, unpacked, is longer.
  qint64 maxReplyBytes = 64 << 20;
  /// After so many seconds in which nothing has moved, it fails.
  int silence = 60;
  /// It changes nothing, so it goes out anew at once when its connection ends before the reply:
  /// servers end idle ones, just as a call takes them. With "GET" and "HEAD" it's always so.
  bool mayRepeat = false;

  /// The call that a web page makes when its form is sent.
  static HttpRequest form(const QString& url, const HttpHeaders& fields);
  /// Names and values as the part of an address behind "?".
  static QString query(const HttpHeaders& fields);
};
