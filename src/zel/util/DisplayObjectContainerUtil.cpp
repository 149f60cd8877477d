/*
 * Logs a container's contents, indented by four spaces a level, without the container itself.
 */
#include "zel/util/DisplayObjectContainerUtil.h"

void DisplayObjectContainerUtil::dumpDisplayObject(const Container& container, int depth) {
  visit(container, depth, [](const Ref<Node>& node, int level) {
    qDebug().noquote() << QString(level * 4, ' ') + node->toString();
  });
}
