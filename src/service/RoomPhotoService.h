#pragma once

#include "service/AbstractService.h"

/// Takes the photos that players enter for the room contest. A photo goes out as a `RestMethod`,
/// and is answered like any other call.
class RoomPhotoService : public AbstractService {
 public:
  QString name() const override { return "roomPhoto"; }
  bool isResource() const override { return true; }
};
