/*
 * Both texts share one helper and so round up alike: 61'000 ms has 2 minutes and gives "0:02".
 */
#include "zel/util/TimeUtil.h"

namespace {
QString format(qint64 ms, const char* form) {
  qint64 minutes = ms / 60'000 + (ms % 60'000 > 0);
  return QString::fromUtf8(form).arg(minutes / 60).arg(minutes % 60, 2, 10, QChar('0'));
}
}  // namespace

QString TimeUtil::toHHMM(qint64 ms) {
  return format(ms, "%1:%2");
}
QString TimeUtil::toHHMMJp(qint64 ms) {
  return format(ms, "%1時間%2分");
}
