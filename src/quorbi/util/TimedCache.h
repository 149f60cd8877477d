#pragma once

#include "platform/files/ObjectStore.h"
#include "platform/time/Clock.h"

/// A server's answer that is good for some minutes, also in the next run of the game. What can't be
/// read counts as expired.
template <class T>
class TimedCache {
 public:
  TimedCache(const QString& fileName, int minutes)
      : file_(Files::caches(fileName)), seconds_(minutes * 60) {}

  /// Null when there is none or it has expired, or when it was kept for somebody else.
  const T* get(const QString& personId = {}) {
    if (!isRead_) {
      auto kept = ObjectStore::readObject<Kept>(file_);
      if (kept) kept_ = *kept;
      isRead_ = true;
    }
    if (kept_.personId != personId) return nullptr;
    return kept_.expire.isValid() && kept_.expire >= Clock::date() ? &kept_.answer : nullptr;
  }
  void set(const T& answer, const QString& personId = {}) {
    isRead_ = true;
    kept_ = {Clock::date().addSecs(seconds_), answer, personId};
    ObjectStore::saveObject(file_, kept_);
  }

 private:
  struct Kept {
    QDateTime expire;
    T answer;
    QString personId;
    FIELDS(expire, answer, personId)
  };

  File file_;
  int seconds_;
  bool isRead_ = false;
  Kept kept_;
};
