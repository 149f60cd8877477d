#pragma once

#include "platform/base/Record.h"

/// How the player stands to another one.
class Relationship : public Object {
 public:
  QString userId;    // the one who looks
  QString targetId;  // the one who is looked at
  QDateTime stroked;
  QDateTime nextStrokeable;
  int favo = 0;
  FIELDS(userId, targetId, stroked, nextStrokeable, favo)

  bool isStrokeable() const;
};
