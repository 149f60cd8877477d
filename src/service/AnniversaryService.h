#pragma once

#include "service/AbstractService.h"

/// The rooms that were shown at the game's anniversary.
class AnniversaryService : public AbstractService {
 public:
  QString name() const override { return "anniversary"; }
};
