/*
 * Puts the failed results into lines of text, in their given order, and skips the successes.
 */
#include "util/ParallelResultUtil.h"

#include "async/Futures.h"
#include "quorbi/model/JsonRpcError.h"
#include "util/DisplayErrorUtil.h"

QString ParallelResultUtil::toString(const std::vector<Ref<ParallelResult>>& results) {
  QString lines;
  for (const auto& result : results) {
    if (!result->isError()) continue;
    const Error& error = result->error();
    bool isRefusal = error.kind == Error::Kind::Server && error.code >= 0 &&
                     error.code != JsonRpcError::REQUEST_TIMEOUT && !error.message.isEmpty();
    // The code goes in first: were the message first, a "%1" inside it would be replaced by the
    // code.
    lines += isRefusal ? QStringLiteral("エラーコード%1:%2").arg(error.code).arg(error.message)
                       : DisplayErrorUtil::toString(error);
    lines += '\n';
  }
  return lines;
}
