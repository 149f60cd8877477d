#include "zel/loader/FileCache.h"

#include <algorithm>

#include "platform/time/Background.h"
#include "platform/time/Clock.h"
#include "zel/core/Console.h"

namespace {

const QString IndexFile = "index";

struct Index {
  double revision = 0;
  std::vector<CacheIndex> entries;
  FIELDS(revision, entries)
};

}  // namespace

void FileCache::setUp() {
  Cache::setUp();
  ObjectStore::registerAlias<CacheIndex>("jp.co.tolmi.tamvelo.util.CacheIndex");
  auto index = ObjectStore::readObject<Index>(folder_ / IndexFile);
  if (!index) return Console::warning("cache is broken: " + folder_.name());
  revision_ = index->revision;
  indexies_ = std::move(index->entries);
}

CacheIndex* FileCache::use(const QString& key) {
  auto at = std::find_if(indexies_.begin(), indexies_.end(),
                         [&](const CacheIndex& index) { return index.key == key; });
  if (at == indexies_.end()) return nullptr;
  at->date = Clock::date();
  return &*at;
}

void FileCache::put(const QString& key, const QByteArray& bytes) {
  CacheIndex* index = use(key);
  if (!index) {
    indexies_.push_back({key, QString::number(revision_++, 'f', 0), Clock::date()});
    index = &indexies_.back();
  }
  write(index->fileName, bytes);
  dropOldest();
  saveIndex();
}

std::optional<QByteArray> FileCache::get(const QString& key) {
  const CacheIndex* index = use(key);
  if (!index) return {};
  if (maxSize_ > 0) saveIndex();  // without a limit, nobody asks for the date
  auto waiting = unwritten_.find(index->fileName);
  if (waiting != unwritten_.end()) return waiting->second;
  auto bytes = (folder_ / index->fileName).read();
  return bytes ? std::optional(*bytes) : std::nullopt;
}

void FileCache::deleteAll() {
  for (const CacheIndex& index : std::exchange(indexies_, {})) {
    unwritten_.erase(index.fileName);
    (folder_ / index.fileName).remove();
  }
  saveIndex();
}

void FileCache::dropOldest() {
  if (maxSize_ == 0 || std::ssize(indexies_) <= maxSize_) return;
  std::stable_sort(indexies_.begin(), indexies_.end(),
                   [](const CacheIndex& a, const CacheIndex& b) { return a.date > b.date; });
  for (auto old = indexies_.begin() + maxSize_; old != indexies_.end(); ++old) {
    unwritten_.erase(old->fileName);
    (folder_ / old->fileName).remove();
  }
  indexies_.resize(maxSize_);
}

/// A screen full of pictures changes it many times, and is worth one write.
void FileCache::saveIndex() {
  if (Clock::isRunning(saving_)) return;
  saving_ = Clock::after(this, 1, [this] {
    isIndexOld_ = true;
    writeNext();
  });
}

void FileCache::write(const QString& fileName, const QByteArray& bytes) {
  unwritten_[fileName] = bytes;
  writeNext();
}

/// One after the other, so that the last of two writes to a file stays. The index comes when all
/// that it names is there.
void FileCache::writeNext() {
  if (isWriting_) return;
  QString fileName = IndexFile;
  QByteArray bytes;
  if (!unwritten_.empty()) {
    std::tie(fileName, bytes) = *unwritten_.begin();
  } else if (std::exchange(isIndexOld_, false)) {
    bytes = ObjectStore::toBytes(Index{revision_, indexies_});
  } else {
    return;
  }
  isWriting_ = true;
  // A full disk is no reason to stop: what isn't there is fetched again.
  Background::run([file = folder_ / fileName, bytes] { return bool(file.write(bytes)); },
                  [self = Ref(this), fileName, bytes](bool) { self->onWritten(fileName, bytes); });
}

void FileCache::onWritten(const QString& fileName, const QByteArray& bytes) {
  isWriting_ = false;
  auto waiting = unwritten_.find(fileName);
  if (waiting != unwritten_.end() && waiting->second.isSharedWith(bytes)) unwritten_.erase(waiting);
  if (!isKept(fileName)) (folder_ / fileName).remove();  // it was dropped meanwhile
  writeNext();
}

bool FileCache::isKept(const QString& fileName) const {
  return fileName == IndexFile ||
         std::any_of(indexies_.begin(), indexies_.end(),
                     [&](const CacheIndex& index) { return index.fileName == fileName; });
}
