/*
 * Lists one folder of the assets for browsing, read from the disk at each call.
 */
#include "platform/files/AssetFolder.h"

#include <QDir>

#include "platform/files/Assets.h"

std::vector<AssetFolder::Entry> AssetFolder::list(const QString& folder) {
  QString place = Assets::path(folder);
  // An empty place would make QDir look into the working directory.
  if (place.isEmpty()) return {};
  std::vector<Entry> entries;
  for (const QFileInfo& file : QDir(place).entryInfoList(QDir::AllEntries | QDir::NoDotAndDotDot,
                                                         QDir::DirsFirst | QDir::Name)) {
    entries.push_back({file.fileName(), file.isDir(), file.lastModified()});
  }
  return entries;
}
