#pragma once

#include "platform/base/Record.h"

/// How a guest character stands to the player, in one party event.
class Guest : public Object {
 public:
  static constexpr int ID_NO_GUEST = -1;

  int id = 0;
  int eventId = 0;
  int level = 0;
  int clothesId = 0;
  FIELDS(id, eventId, level, clothesId)
};
