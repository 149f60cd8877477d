/*
 * Brings the player's record up to date around calls whose outcome is uncertain. Each call that
 * isn't a mere read is entered in the shared deeds at its start and taken out when it ends. A
 * failed one-time call is kept as a doubt with its key, and a retry with an equal deed gets that
 * key back.
 */
#include "service/AbstractService.h"

#include "model/Master.h"
#include "quorbi/Quorbi.h"
#include "quorbi/model/Errors.h"
#include "service/UserDataService.h"

void AbstractService::setServices(Services* services) {
  TamveloService::setServices(services);
  services->userDataService->sigChangePlayer.add(this, &AbstractService::forgetPlayer);
  services->userDataService->sigCatchUpToo.add(
      this, [this](std::vector<AnyFuture>& calls) { calls.push_back(catchUpToo()); });
  services->userDataService->sigCatchUp.add(this, [this] {
    // Zero marks doubts noted while the record was still behind. Their time starts now; those
    // already stamped keep theirs.
    for (Doubt& doubt : *doubts_) {
      if (doubt.seen == 0) see(doubt);
    }
  });
}

bool AbstractService::mayComeAgain(const JsonRpcRequest&) const {
  return Master::versions()->doesCallsOnce;
}

void AbstractService::onStart(const JsonRpcRequest& request) {
  if (!request.onlyReads) deeds->begin(request.key);
}

void AbstractService::onSuccess(const JsonRpcRequest& request) {
  // The server can be reached again, so he needn't wait for the next try.
  if (!request.onlyReads && deeds->missedAnswer) catchUp();
  deeds->end(request.key);
}

// The caller hears at once of a failed read, of an error that is neither a lost answer nor a
// refusal, and when no player is loaded. Otherwise the record comes first.
void AbstractService::onFailure(const JsonRpcRequest& request, const Error& error,
                                const std::function<void(const Error&)>& tell) {
  deeds->end(request.key);
  bool isLost = JsonRpcError::isAnswerLost(error);
  bool isOutdated = isLost || Errors::isRefusal(error);
  if (request.onlyReads || !isOutdated || !player().isLoaded()) return tell(error);
  // True only if an earlier answer was missing already. So the first loss still tries to catch up,
  // and a further one on a dead line is told directly.
  bool isAskedFor = isLost && std::exchange(deeds->missedAnswer, true);
  if (isAskedFor && quorbi->line.isDown()) return tell(error);
  catchUp().then(this, [=] { tell(error); });
}

void AbstractService::applyChanges(const Ref<ChangeValues>& changes) {
  if (changes) player().applyChangeValues(changes, deeds->mayCross());
}

Future<> AbstractService::catchUp() {
  return $userData().catchUp().withoutValue();
}

bool AbstractService::takeUp(JsonRpcRequest& request, const QJsonValue& deed) {
  constexpr double Shortly = 100'000;  // later he doesn't try again, but wants it once more
  std::erase_if(*doubts_, [this](const Doubt& doubt) {
    bool isOver = Clock::now() - doubt.seen > Shortly || doubt.standing != standing(doubt.method);
    // A doubt seen at 5,000 is dropped once the clock is past 105,000, or earlier if its standing
    // has changed. Unseen ones stay.
    return doubt.seen > 0 && isOver;
  });
  auto known = std::ranges::find(*doubts_, deed, &Doubt::deed);
  if (known == doubts_->end()) return false;
  request.key = known->key;
  // Removed on being taken up; if the retry fails too, noteDoubt enters it again under the same
  // key.
  doubts_->erase(known);
  return true;
}

void AbstractService::noteDoubt(const JsonRpcRequest& request, const QJsonValue& deed) {
  Doubt& doubt = doubts_->emplace_back(deed, request.key, request.method());
  if (!deeds->missedAnswer) see(doubt);
}

void AbstractService::see(Doubt& doubt) const {
  doubt.seen = Clock::now();
  doubt.standing = standing(doubt.method);
}
