/*
 * Fetches the vote and sends it back changed, setting DONE_10TH_VOTE in the player's record only
 * when the sending succeeds.
 */
#include "service/AnniversaryService.h"

#include "model/player/FlagId.h"

Future<Ref<AnniversaryVote>> AnniversaryService::getVote() {
  return ask<Ref<AnniversaryVote>>("getVote");
}

Future<Ref<AnniversaryVote>> AnniversaryService::updateVote(const Ref<AnniversaryVote>& vote) {
  return call<Ref<AnniversaryVote>>("updateVote", vote).apply([] {
    player().flags.set(FlagId::DONE_10TH_VOTE, true);
  });
}
