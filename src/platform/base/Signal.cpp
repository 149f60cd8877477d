/*
 * Logs, under the signal's plain class name, that a listener's owner died without being disposed
 * of.
 */
#include "platform/base/Signal.h"

#include <QDebug>

#include "platform/base/ClassInfo.h"

void reportLostListener(const std::type_info& signal) {
  qDebug().noquote() << "a listener of" << ClassInfo::plainName(signal)
                     << "died without being disposed of; was it kept?";
}
