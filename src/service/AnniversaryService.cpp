#include "service/AnniversaryService.h"

Future<Ref<AnniversaryVote>> AnniversaryService::getVote() {
  return ask<Ref<AnniversaryVote>>("getVote");
}

Future<Ref<AnniversaryVote>> AnniversaryService::updateVote(const Ref<AnniversaryVote>& vote) {
  return call<Ref<AnniversaryVote>>("updateVote", vote);
}
