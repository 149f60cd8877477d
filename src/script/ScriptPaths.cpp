/*
 * Decides by form alone which paths and addresses a script may name; nothing is fetched.
 * `isOwnAddress` builds on `isSafeAddress` and then compares origins, while resource paths are
 * judged step by step.
 */
#include "script/ScriptPaths.h"

#include <QRegularExpression>
#include <QUrl>
#include <algorithm>

#include "model/ContentPath.h"
#include "platform/net/Servers.h"

bool ScriptPaths::isResource(const QString& path) {
  QString inside = path.startsWith("app:/") ? path.mid(4) : path;
  if (!inside.startsWith('/')) return false;
  return std::ranges::all_of(inside.mid(1).split('/'), [](const QString& step) {
    return !step.contains("..") && !contentPath("/", step, {}).isNull();
  });
}

bool ScriptPaths::isSafeAddress(const QString& address) {
  // Both ends are anchored, so a host that merely begins with "localhost" doesn't match.
  static const QRegularExpression loopback(R"(\A(localhost|::1|127(\.\d{1,3}){3})\z)");
  QUrl url(address, QUrl::StrictMode);
  if (!url.isValid() || url.host().isEmpty() || !url.userInfo().isEmpty()) return false;
  return url.scheme() == "https" ||
         (url.scheme() == "http" && loopback.match(url.host()).hasMatch());
}

bool ScriptPaths::isOwnAddress(const QString& address) {
  if (!isSafeAddress(address)) return false;
  // Scheme, host and port, with the scheme's usual port filled in: an https address with port 443
  // equals the one without. The path plays no part.
  auto origin = [](const QUrl& url) {
    return std::tuple(url.scheme(), url.host(), url.port(url.scheme() == "https" ? 443 : 80));
  };
  const QString servers[] = {Servers::content(), Servers::contentBucket(), Servers::platform(),
                             Servers::web()};
  return std::ranges::any_of(servers, [&](const QString& server) {
    return origin(QUrl(server)) == origin(QUrl(address));
  });
}

QString ScriptPaths::ofChara(const QString& name) {
  return contentPath("/item/chara/", name, {});
}
