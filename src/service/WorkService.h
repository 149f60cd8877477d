/*
 * Adds nothing to the abstract service but the name `work`.
 */
#pragma once

#include "service/AbstractService.h"

/// The creature's jobs.
class WorkService : public AbstractService {
 public:
  QString name() const override { return "work"; }
};
