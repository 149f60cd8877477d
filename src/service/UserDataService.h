#pragma once

#include "service/AbstractService.h"

/// The player's record, and what he does that changes it.
class UserDataService : public AbstractService {
 public:
  QString name() const override { return "userData"; }
};
