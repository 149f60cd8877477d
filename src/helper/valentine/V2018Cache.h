#pragma once

#include "async/Futures.h"
#include "service/Valentine2018Service.h"

/// Other players' rooms of the valentine event. Each is fetched once in a run.
class V2018Cache {
 public:
  V2018Cache() = delete;

  static Future<Ref<V2018>> get(const QString& userId) {
    if (auto known = getSoon(userId)) return Futures::success(known);
    return $v2018().getOtherData(userId).then(
        &$v2018(), [userId](const Ref<V2018>& data) { (*known_)[userId] = data; });
  }
  /// Null until `get` has brought it.
  static Ref<V2018> getSoon(const QString& userId) {
    auto found = known_->find(userId);
    return found == known_->end() ? nullptr : found->second;
  }

 private:
  static inline PerPlayerAndRun<std::map<QString, Ref<V2018>>> known_;
};
