#pragma once

#include "platform/files/Files.h"
#include "zel/loader/Cache.h"
#include "zel/loader/CacheIndex.h"

/// Fetched files in a folder of their own, each under a number; an index file says which is which.
/// There may be only one object for each folder.
///
/// Files are written on another thread, the index last, so that no frame waits for them. Until then
/// `get` answers from memory. When the program is killed in between, what wasn't written is fetched
/// again.
class FileCache : public Cache {
 public:
  void put(const QString& key, const QByteArray& bytes) override;
  std::optional<QByteArray> get(const QString& key) override;
  void remove(const QString& key) override;
  void deleteAll() override;

  /// Whether the key is there, and since when. Asking counts as a use. Null when it isn't; the next
  /// call ends what it points to.
  const CacheIndex* getCacheIndex(const QString& key);

 protected:
  /// No more than `maxSize` entries stay, those used last; 0 is no limit.
  FileCache(File folder, int maxSize) : folder_(std::move(folder)), maxSize_(maxSize) {}
  void setUp() override;

 private:
  using Contents = std::map<QString, QByteArray>;

  bool readIndex();
  void packAndSaveIndex();
  void writeNext();

  File folder_;
  size_t maxSize_;
  double revision_ = 0;               // the name of the next new file
  std::vector<CacheIndex> indexies_;  // the last used one first
  Contents unsaved_, saving_;
  std::vector<QString> dropped_;  // files to delete
  bool hasChanged_ = false, isWriting_ = false;
};
