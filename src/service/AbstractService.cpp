#include "service/AbstractService.h"

#include "model/Master.h"
#include "quorbi/model/Errors.h"
#include "quorbi/model/JsonRpcError.h"
#include "service/UserDataService.h"

void AbstractService::setServices(Services* services) {
  TamveloService::setServices(services);
  services->userDataService->sigChangePlayer.add(this, &AbstractService::forgetPlayer);
  services->userDataService->sigCatchUpToo.add(
      this, [this](std::vector<AnyFuture>& calls) { calls.push_back(catchUpToo()); });
}

namespace {

bool isAnswerLost(const Error& error) {
  return error.code == JsonRpcError::REQUEST_TIMEOUT || error.code == JsonRpcError::INTERNAL_ERROR;
}

int addedTo(const ChangeValues& changes, int itemInfoId) {
  auto item = changes.items.find(itemInfoId);
  return item == changes.items.end() ? 0 : item->second.add;
}

bool isSame(const JsonRpcRequest& one, const JsonRpcRequest& other) {
  return one.method() == other.method() && one.params() == other.params();
}

}  // namespace

bool AbstractService::mayComeAgain(const JsonRpcRequest&) const {
  return Master::versions()->doesCallsOnce;
}

void AbstractService::onSuccess(const JsonRpcRequest& request) {
  if (!request.onlyReads) ++player().callsEnded;
}

void AbstractService::onFailure(const JsonRpcRequest& request, const Error& error,
                                const std::function<void(const Error&)>& tell) {
  bool isLost = isAnswerLost(error);
  bool isOutdated = isLost || Errors::isRefusal(error);
  if (request.onlyReads || !isOutdated || !player().isLoaded()) return tell(error);
  if (isLost) {
    player().missedAnswer = true;
    ++player().callsEnded;
  }
  $userData().catchUp().then(this, [=](const Ref<ChangeValues>& found) {
    Error explained = error;
    if (isLost && found) explained.data = found;
    tell(explained);
  });
}

Ref<ChangeValues> AbstractService::changesFound(const Error& error) {
  return error.data.isObject() ? error.data.toObject<Object>().as<ChangeValues>() : nullptr;
}

void AbstractService::applyChanges(const Ref<ChangeValues>& changes) {
  if (changes) player().applyChangeValues(changes);
}

Future<> AbstractService::catchUpFirst() {
  if (!player().missedAnswer) return Futures::success();
  constexpr double Patience = 60;
  auto caughtUp = $userData().catchUp(Patience);
  caughtUp.core()->bind();  // the call itself follows, and nobody may have given it up by then
  return caughtUp.chain(this, [](const Ref<ChangeValues>& found) -> Result<> {
    if (found) return {};
    return JsonRpcError::requestTimeout(Error("the player's record isn't known"));
  });
}

AbstractService::IsDone AbstractService::hasGot(int itemInfoId) {
  return [=](const ChangeValues& changes) { return addedTo(changes, itemInfoId) > 0; };
}

AbstractService::IsDone AbstractService::hasSpent(const std::vector<int>& itemInfoIds) {
  return [=](const ChangeValues& changes) {
    return std::ranges::all_of(itemInfoIds, [&](int id) { return addedTo(changes, id) < 0; });
  };
}

std::function<Ref<ChangeValues>(const Error&)> AbstractService::finderOf(const IsDone& isDone) {
  size_t before = found()->size();
  return [=](const Error& error) -> Ref<ChangeValues> {
    if (!isAnswerLost(error)) return nullptr;
    // Another call that failed may have been the first to bring the record up to date.
    const auto& all = *found();
    for (size_t i = before; i < all.size(); ++i) {
      if (isDone(*all[i].changes)) return all[i].changes;
    }
    return nullptr;
  };
}

PerPlayer<std::vector<AbstractService::Found>>& AbstractService::found() {
  static PerPlayer<std::vector<Found>> found;
  return found;
}

void AbstractService::noteDoubt(const Ref<JsonRpcRequest>& deed, const IsDone& isDone,
                                const Error& error) {
  if (!isAnswerLost(error)) return;
  size_t next = found()->size() - (changesFound(error) ? 1 : 0);
  doubts_->push_back({deed, isDone, next, player().callsEnded});
}

bool AbstractService::isInDoubt(const JsonRpcRequest& deed) const {
  return std::ranges::any_of(*doubts_,
                             [&](const Doubt& doubt) { return isSame(*doubt.deed, deed); });
}

Ref<ChangeValues> AbstractService::endDoubt(JsonRpcRequest& deed) {
  std::vector<Doubt>& doubts = *doubts_;
  auto doubt =
      std::ranges::find_if(doubts, [&](const Doubt& doubt) { return isSame(*doubt.deed, deed); });
  if (doubt == doubts.end()) return nullptr;
  const Doubt ended = *doubt;
  doubts.erase(doubt);
  const Found* first = ended.next < found()->size() ? &found()->at(ended.next) : nullptr;
  // Later he doesn't try again, but wants it once more; also when the record was loaded anew.
  constexpr double Minute = 60'000;
  bool isNews = first ? Clock::now() - first->time < Minute : player().missedAnswer;
  if (!isNews) return nullptr;
  if (first && ended.isDone && ended.isDone(*first->changes)) return first->changes;
  if (ended.callsEnded == player().callsEnded) deed.key = ended.deed->key;
  return nullptr;
}
