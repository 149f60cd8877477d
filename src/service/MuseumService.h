#pragma once

#include "service/AbstractService.h"

/// Materials that the player gives to the museum.
class MuseumService : public AbstractService {
 public:
  QString name() const override { return "museum"; }
};
