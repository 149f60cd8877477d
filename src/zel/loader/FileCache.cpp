/*
 * Keeps the list of entries in memory, in order of use, and brings the folder up to date behind
 * it. Each change goes through `packAndSaveIndex`, which trims the list and starts a write unless
 * one is running. `writeNext` hands a snapshot to the background and, once that is done, starts
 * again if something changed meanwhile. So there is one write at a time, and many changes during
 * it end up in a single next one.
 */
#include "zel/loader/FileCache.h"

#include <QtEndian>
#include <algorithm>

#include "platform/files/ObjectStore.h"
#include "platform/time/Background.h"
#include "platform/time/Clock.h"
#include "zel/core/Console.h"

namespace {

const QString IndexFile = QStringLiteral("index");

/// The revision in 8 bytes, and behind it the list.
QByteArray toBytes(double revision, const std::vector<CacheIndex>& indexies) {
  QByteArray bytes(sizeof revision, '\0');
  qToBigEndian(revision, bytes.data());
  return bytes + ObjectStore::toBytes(indexies);
}

}  // namespace

void FileCache::setUp() {
  Cache::setUp();
  ObjectStore::registerAlias<CacheIndex>("jp.co.tolmi.tamvelo.util.CacheIndex");
  // A missing index is just a new cache. An unreadable one is logged, and the cache starts empty.
  if ((folder_ / IndexFile).exists() && !readIndex()) Console::log("cache is broken");
}

bool FileCache::readIndex() {
  auto bytes = (folder_ / IndexFile).read();
  if (!bytes || bytes->size() < qsizetype(sizeof revision_)) return false;
  auto list = ObjectStore::fromBytes<std::vector<CacheIndex>>(bytes->mid(sizeof revision_));
  if (!list) return false;
  // The members are set only after the whole list was read, so a failure leaves them untouched.
  revision_ = qFromBigEndian<double>(bytes->constData());
  indexies_ = std::move(*list);
  return true;
}

const CacheIndex* FileCache::getCacheIndex(const QString& key) {
  auto found = std::find_if(indexies_.begin(), indexies_.end(),
                            [&](const CacheIndex& index) { return index.key == key; });
  if (found == indexies_.end()) return nullptr;
  found->date = Clock::date();
  // Moves the entry to the front, [A, B, C] becoming [C, A, B] for C. `put` and `remove` rely on
  // finding it there.
  std::rotate(indexies_.begin(), found, found + 1);
  return &indexies_.front();
}

void FileCache::put(const QString& key, const QByteArray& bytes) {
  if (!getCacheIndex(key)) {
    QString fileName = QString::number(revision_++, 'f', 0);
    indexies_.insert(indexies_.begin(), {.key = key, .fileName = fileName, .date = Clock::date()});
  }
  // A known key keeps its file name, so its new bytes replace the old file.
  unsaved_[indexies_.front().fileName] = bytes;
  packAndSaveIndex();
}

std::optional<QByteArray> FileCache::get(const QString& key) {
  const CacheIndex* index = getCacheIndex(key);
  if (!index) return std::nullopt;
  QString fileName = index->fileName;
  // With a limit, the order of use decides what is dropped, so even reading saves the index.
  // Without one, the new date waits for the next change.
  if (maxSize_ > 0) packAndSaveIndex();
  // Unsaved bytes come first: they are newer than those being written under the same name.
  for (const Contents* files : {&unsaved_, &saving_}) {
    if (auto found = files->find(fileName); found != files->end()) return found->second;
  }
  auto bytes = (folder_ / fileName).read();
  return bytes ? std::optional(*bytes) : std::nullopt;
}

void FileCache::remove(const QString& key) {
  if (!getCacheIndex(key)) return;
  dropped_.push_back(indexies_.front().fileName);
  indexies_.erase(indexies_.begin());
  packAndSaveIndex();
}

void FileCache::deleteAll() {
  for (const CacheIndex& index : indexies_) dropped_.push_back(index.fileName);
  indexies_.clear();
  packAndSaveIndex();
}

void FileCache::packAndSaveIndex() {
  while (maxSize_ > 0 && indexies_.size() > maxSize_) {
    dropped_.push_back(indexies_.back().fileName);
    indexies_.pop_back();
  }
  // What is dropped before it was written needn't be written at all.
  for (const QString& fileName : dropped_) unsaved_.erase(fileName);
  hasChanged_ = true;
  if (!isWriting_) writeNext();
}

void FileCache::writeNext() {
  hasChanged_ = false;
  isWriting_ = true;
  saving_ = std::exchange(unsaved_, {});
  // The thread works on copies alone, while `saving_` stays here for `get` to answer from.
  auto write = [folder = folder_, revision = revision_, indexies = indexies_, files = saving_,
                dropped = std::exchange(dropped_, {})] {
    Result<> done;
    // A failed step doesn't stop the others; the last error is the one logged.
    auto note = [&](const Result<>& step) {
      if (!step) done = step;
    };
    for (const auto& [name, bytes] : files) note((folder / name).write(bytes));
    note((folder / IndexFile).write(toBytes(revision, indexies)));
    // Files go after the index that no longer lists them, so a stop in between leaves a stray file
    // and not an entry without one.
    for (const QString& name : dropped) note((folder / name).remove());
    return done;
  };
  // The reference keeps the cache alive until the write has ended.
  Background::run(write, [cache = Ref(this)](const Result<>& done) {
    if (!done) Console::log("cache: " + done.error().toString());
    cache->saving_.clear();
    cache->isWriting_ = false;
    if (cache->hasChanged_) cache->writeNext();
  });
}
