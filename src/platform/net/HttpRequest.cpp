/*
 * Turns fields into one percent-encoded text, for an address or a form's body.
 */
#include "platform/net/HttpRequest.h"

#include <QStringList>
#include <QUrl>

QString HttpRequest::query(const HttpHeaders& fields) {
  QStringList pairs;
  for (const auto& [name, value] : fields) {
    // A "&" inside a value becomes "%26", so it can't split the pair.
    pairs << QUrl::toPercentEncoding(name) + "=" + QUrl::toPercentEncoding(value);
  }
  return pairs.join('&');
}

HttpRequest HttpRequest::form(const QString& url, const HttpHeaders& fields) {
  // `toLatin1` loses nothing, since the encoded text is ASCII.
  return {.url = url,
          .method = "POST",
          .headers = {{"Content-Type", "application/x-www-form-urlencoded"}},
          .body = query(fields).toLatin1()};
}
