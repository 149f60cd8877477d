#pragma once

#include "service/AbstractService.h"

/// Room decorations that the player has saved.
class DecoService : public AbstractService {
 public:
  QString name() const override { return "deco"; }
};
