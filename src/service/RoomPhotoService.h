#pragma once

#include "service/AbstractRestService.h"

/// Takes the photos that players enter for the room contest.
class RoomPhotoService : public AbstractRestService {
 public:
  QString name() const override { return "roomPhoto"; }
};
