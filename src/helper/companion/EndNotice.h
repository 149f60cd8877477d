#pragma once

#include "platform/base/Object.h"

class QDateTime;

/// Tells a player who is looking at some other screen that the job or the outing has just ended.
/// It lasts for ever, as the listener of a service's signal.
class EndNotice : public Object {
 public:
  static EndNotice* get();
  /// Nothing for what ended a minute ago or earlier.
  static void tell(const QDateTime& endDate, const QString& words, double seconds);
};
