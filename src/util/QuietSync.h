#pragma once

#include "util/HandleFutureUtil.h"

/// Waits under the busy screen, for so many seconds at most unless the call is binding, and leaves
/// it to the caller to tell of a failure: for screens that have words of their own for it.
template <class T>
Future<T> syncQuietly(const Future<T>& call, double timeout = 20) {
  return HandleFutureUtil::syncNoTimeout(call.within(timeout), /*showLoadingIcon=*/true,
                                         /*showError=*/false);
}
