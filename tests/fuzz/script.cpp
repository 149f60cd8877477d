// The reader of talk scripts, and the paths that it lets through.

#include "script/Script.h"

#include <QDir>
#include <QUrl>

namespace {

// Aborts in each build, unlike assert(), so the fuzzer sees a crash.
void require(bool holds) {
  if (!holds) std::abort();
}

}  // namespace

extern "C" int LLVMFuzzerInitialize(int*, char***) {
  qInstallMessageHandler([](QtMsgType, const QMessageLogContext&, const QString&) {});
  return 0;
}

extern "C" int LLVMFuzzerTestOneInput(const char* bytes, size_t size) {
  auto read = Script::createFromString(QString::fromUtf8(bytes, static_cast<qsizetype>(size)));
  if (!read) return 0;
  const Script& script = **read;
  // A label may stand after the last command, so its place may equal their number.
  for (int place : script.label_positions) require(place <= std::ssize(script.commands));
  for (const QString& path : script.attachedLoaderPaths + script.attachedSoundPaths) {
    // mid(4) keeps the slash: "app:/a" becomes "/base/a". cleanPath() resolves "..", so "/../a"
    // would end as "/a" and fail.
    QUrl url("https://content.test/base" + (path.startsWith("app:/") ? path.mid(4) : path));
    require(url.host() == "content.test" && QDir::cleanPath(url.path()).startsWith("/base/"));
  }
  return 0;
}
