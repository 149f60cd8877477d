#pragma once

#include "platform/base/App.h"
#include "util/HandleFutureUtil.h"

/// Waits under the busy screen, for so many seconds at most, and leaves it to the caller to tell of
/// a failure: for screens that have words of their own for it.
template <class T>
Future<T> syncQuietly(const Future<T>& call, double timeout = 20) {
  Completer<T> result;
  auto fail = [result](const Error& error) mutable { result.completeError(error); };
  // The limit ends a future of our own; others may be waiting for the call too.
  call.chain(app(), [](const T& value) { return value; })
      .then(
          app(), [result](const T& value) mutable { result.complete(value); }, fail)
      .setTimeout(timeout, app(), fail);
  return HandleFutureUtil::syncNoTimeout(result.future(), true, /*showError=*/false);
}
