#pragma once

#include <map>

#include "platform/files/ObjectStore.h"
#include "platform/time/Clock.h"
#include "zel/loader/Cache.h"

/// One thing that a file cache holds.
struct CacheIndex {
  QString key;
  QString fileName;
  QDateTime date;  // of the last use
  FIELDS(key, fileName, date)
};

/// What the file caches have in common: a folder with a file for each thing, and an index. Only one
/// object may own a folder.
///
/// Putting something in costs the game no time: it is written on another thread, and until then
/// it's handed out from memory. What isn't written when the game ends is fetched again.
class FileCache : public Cache {
 public:
  /// Replaces what the key had.
  void put(const QString& key, const QByteArray& bytes) override;
  std::optional<QByteArray> get(const QString& key) override;
  void deleteAll() override;

  /// Whether there is something for the key. Asking counts as using it.
  bool has(const QString& key) { return use(key) != nullptr; }

 protected:
  /// Keeps at most so many things; 0 is no limit.
  FileCache(File folder, int maxSize) : folder_(std::move(folder)), maxSize_(maxSize) {}
  void setUp() override;

 private:
  CacheIndex* use(const QString& key);
  void dropOldest();
  void saveIndex();
  void write(const QString& fileName, const QByteArray& bytes);
  void writeNext();
  void onWritten(const QString& fileName, const QByteArray& bytes);
  bool isKept(const QString& fileName) const;

  File folder_;
  int maxSize_;
  double revision_ = 0;  // names the next new file
  std::vector<CacheIndex> indexies_;
  std::map<QString, QByteArray> unwritten_;  // by file name
  bool isWriting_ = false;
  bool isIndexOld_ = false;
  Clock::Timer saving_ = 0;
};
