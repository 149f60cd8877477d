#pragma once

#include "model/WireList.h"

/// A stamp for messages between players. On the wire: [number, picture, for everybody].
class StampInfo : public Object {
 public:
  int id = 0;
  QString image;
  bool defaultAvailable = false;  // nobody has to unlock it
  FIELDS(id, image, defaultAvailable)

  bool readJson(const QJsonValue& json) { return readWireList(json, id, image, defaultAvailable); }
};
