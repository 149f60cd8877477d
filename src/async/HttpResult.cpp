#include "async/HttpResult.h"

QString HttpResult::contentType() const {
  QString type;
  for (const auto& [name, value] : responseHeaders()) {
    if (name.toLower() == "content-type") type = value;
  }
  return type;
}

QString HttpResult::toString() const {
  QStringList headers;
  for (const auto& [name, value] : responseHeaders()) headers << name + ": " + value;
  return QStringLiteral(
             "HttpResult{_urlLoader=%1,_responseHeaders=%2,_responseURL=%3,_status=%4,"
             "_contentType=%5}")
      .arg(urlLoader_->toString(), headers.join(','), responseURL(), QString::number(status()),
           contentType().isNull() ? "null" : contentType());
}
