#pragma once

#include "service/AbstractService.h"

/// The Valentine's event.
class Valentine2018Service : public AbstractService {
 public:
  QString name() const override { return "valentine2018"; }
};
