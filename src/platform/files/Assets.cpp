/*
 * Finds and reads the game's files; every name goes through path(), which looks up the assets
 * folder once and refuses names that lead out of it.
 */
#include "platform/files/Assets.h"

#include <QCoreApplication>
#include <QDir>
#include <QFile>
#include <stdexcept>

namespace {

/// Beside the program when it's installed, else in the folder from which it was built.
const QString& folder() {
  // Climbs from the program's folder until assets/art turns up. A throw leaves the static unset,
  // so the next call searches again.
  static const QString found = [] {
    QDir dir(QCoreApplication::applicationDirPath());
    while (!dir.exists("assets/art")) {
      if (!dir.cdUp()) throw std::runtime_error("the assets folder is missing");
    }
    return dir.filePath("assets");
  }();
  return found;
}

}  // namespace

QString Assets::path(const QString& name) {
  QString clean = QDir::cleanPath(name);
  // cleanPath() has folded the name, so a/../../b begins with two dots by now.
  if (clean.isEmpty() || QDir::isAbsolutePath(clean) || clean.startsWith("..")) return {};
  return folder() + "/" + clean;
}

bool Assets::has(const QString& name) {
  return QFile::exists(path(name));
}

QStringList Assets::list(const QString& folder, const QString& ending) {
  QString place = path(folder);
  if (place.isEmpty()) return {};
  QStringList names = QDir(place).entryList(QDir::Files, QDir::Unsorted);
  names.removeIf([&](const QString& name) { return !name.endsWith(ending); });
  names.sort();
  return names;
}

QByteArray Assets::read(const QString& name) {
  QFile file(path(name));
  if (!file.open(QIODevice::ReadOnly)) {
    throw std::runtime_error("the asset " + name.toStdString() + " is missing");
  }
  return file.readAll();
}
