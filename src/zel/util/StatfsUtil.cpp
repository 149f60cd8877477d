/*
 * Decides whether the free space is low for the system at hand, and words the warning to match.
 */
#include "zel/util/StatfsUtil.h"

#include "platform/device/Device.h"
#include "zel/util/Notice.h"
#include "zel/util/OsUtil.h"

bool StatfsUtil::isLowCapacity() {
  constexpr qint64 megabyte = 1024 * 1024;
  if (OsUtil::isEmulator()) return false;
  qint64 space = Device::freeSpace();
  // A negative size means unknown, and must not pass for a full disk.
  if (space < 0) return false;
  // The division drops the rest, so Android warns until 151 megabytes are free.
  return OsUtil::isAndroid() ? space / megabyte <= 150 : space < 500 * megabyte;
}

void StatfsUtil::alertLowCapacity() {
  if (!isLowCapacity()) return;
  if (OsUtil::isIos()) {
    Notice::alert(
        "ストレージ不足",
        "使用可能なストレージの容量が少なくなっています。この状態で動作させると、アプリが突然終了したり、起動できなくなったりすることあります。不要なアプリを削除したり、写真などのデータを削除などを行い、容量を確保してください。");
  } else {
    Notice::alert(
        "内部メモリ不足",
        "端末内部メモリ（システムメモリ）の残量が少なくなっています。この状態で動作させると、アプリが突然終了したり、起動できなくなったりすることあります。不要なアプリを削除したり、SDカードに移したりして容量を確保してください。");
  }
}
