/*
 * Gives `AbstractService` the name `travel` and adds no calls itself.
 */
#pragma once

#include "service/AbstractService.h"

/// The creature's outings.
class TravelService : public AbstractService {
 public:
  QString name() const override { return "travel"; }
};
