#pragma once

#include <QDateTime>
#include <vector>

/// For those who browse the package, where `Assets` is for those who know what they want.
class AssetFolder {
 public:
  AssetFolder() = delete;

  struct Entry {
    QString name;  // without the folder
    bool isFolder = false;
    QDateTime date;  // of the last change

    QString label() const { return isFolder ? name + "/" : name; }
  };

  /// Folders first, then files, each by name. None for a folder that isn't there.
  static std::vector<Entry> list(const QString& folder);
};
