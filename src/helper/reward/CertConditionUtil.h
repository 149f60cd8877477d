#pragma once

#include "model/reward/CertInfo.h"
#include "platform/display/Node.h"

/// One thing that has to be done for a certificate, as a row of a list.
struct ConditionDisplayInfo {
  QString text;
  std::function<Ref<Node>()> createIconFunc;  // a new one each time
  QPointF iconOffset = {};
  bool needDetailButton = false;
  Value data = {};  // the item's catalogue entry, for that button
  bool isClear = false;
};

class CertConditionUtil {
 public:
  CertConditionUtil() = delete;

  /// What makes it appear, with all that the certificates before it take; then what achieves it.
  static std::vector<ConditionDisplayInfo> createConditionDisplayInfos(const CertInfo& cert);
};
