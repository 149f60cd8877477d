#include "service/AnniversaryService.h"

Future<Ref<AnniversaryVote>> AnniversaryService::getVote() {
  return call<Ref<AnniversaryVote>>("getVote");
}

Future<Ref<AnniversaryVote>> AnniversaryService::updateVote(const Ref<AnniversaryVote>& vote) {
  return call<Ref<AnniversaryVote>>("updateVote", vote);
}
