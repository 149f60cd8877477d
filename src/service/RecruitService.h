#pragma once

#include "service/AbstractService.h"

/// The board on which players look for friends.
class RecruitService : public AbstractService {
 public:
  QString name() const override { return "recruit"; }
};
