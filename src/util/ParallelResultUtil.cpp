#include "util/ParallelResultUtil.h"

#include "async/Futures.h"
#include "util/DisplayErrorUtil.h"

QString ParallelResultUtil::toString(const std::vector<Ref<ParallelResult>>& results) {
  QString lines;
  for (const auto& result : results) {
    if (!result->isError()) continue;
    const Error& error = result->error();
    bool fromServer = error.kind == Error::Kind::Server && !error.message.isEmpty();
    lines += fromServer ? QStringLiteral("エラーコード%1:%2").arg(error.code).arg(error.message)
                        : DisplayErrorUtil::toString(error);
    lines += '\n';
  }
  return lines;
}
