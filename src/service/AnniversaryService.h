#pragma once

#include "model/campaign/AnniversaryVote.h"
#include "service/AbstractService.h"

/// The questions that players were asked at the game's tenth anniversary.
class AnniversaryService : public AbstractService {
 public:
  QString name() const override { return "anniversary"; }

  Future<Ref<AnniversaryVote>> getVote();
  Future<Ref<AnniversaryVote>> updateVote(const Ref<AnniversaryVote>& vote);
};
