#pragma once

#include "platform/base/Record.h"

/// A stamp for messages between players. On the wire: [number, picture, for everybody].
class StampInfo : public Object {
 public:
  int id = 0;
  QString image;
  bool defaultAvailable = false;  // nobody has to unlock it
  LIST_FIELDS(id, image, defaultAvailable)
};
