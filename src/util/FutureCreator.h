#pragma once

#include "async/Future.h"
#include "platform/clip/Loader.h"

/// Futures of things that report with signals.
class FutureCreator {
 public:
  FutureCreator() = delete;

  /// The first outcome of a loader that is loading, or has loaded.
  static Future<Ref<Loader>> loader(const Ref<Loader>& loader);
  /// A clip of the content server, such as "/cert/first.svg", past the caches and with a second
  /// try. The ending may be left out.
  static Future<Ref<Loader>> loaderFromPath(const QString& path);

  /// For what a screen can do without. It never fails.
  template <class T>
  static Future<Ref<T>> returnNullAtError(const Future<Ref<T>>& future) {
    return future.recover(make<Object>().get(), [] { return Ref<T>(); });
  }
  /// For what isn't worth a wait either, such as the looks of a season: null also when it doesn't
  /// come soon. What is kept on the device is there the next time.
  template <class T>
  static Future<Ref<T>> decoration(const Future<Ref<T>>& future) {
    constexpr double Soon = 10;  // seconds
    return returnNullAtError(future.within(Soon));
  }
};
