#include "service/AbstractService.h"

#include "quorbi/model/JsonRpcError.h"
#include "service/UserDataService.h"

void AbstractService::setServices(Services* services) {
  TamveloService::setServices(services);
  services->userDataService->sigChangePlayer.add(this, &AbstractService::forgetPlayer);
}

namespace {

bool isAnswerLost(const Error& error) {
  return error.code == JsonRpcError::REQUEST_TIMEOUT || error.code == JsonRpcError::INTERNAL_ERROR;
}

int addedTo(const ChangeValues& changes, int itemInfoId) {
  auto item = changes.items.find(itemInfoId);
  return item == changes.items.end() ? 0 : item->second.add;
}

}  // namespace

void AbstractService::onFailure(const JsonRpcRequest& request, const Error& error,
                                const std::function<void(const Error&)>& tell) {
  if (request.onlyReads || !isAnswerLost(error) || !player().isLoaded()) return tell(error);
  player().missedAnswer = true;
  catchUp().then(this, [=](const Ref<ChangeValues>& found) {
    Error explained = error;
    if (found) explained.data = found;
    tell(explained);
  });
}

Ref<ChangeValues> AbstractService::changesFound(const Error& error) {
  return error.data.isObject() ? error.data.toObject<Object>().as<ChangeValues>() : nullptr;
}

void AbstractService::applyChanges(const Ref<ChangeValues>& changes) {
  if (changes) player().applyChangeValues(changes);
}

AbstractService::Changes AbstractService::catchUp() {
  return $userData().catchUp();
}

AbstractService::IsDone AbstractService::hasGot(int itemInfoId) {
  return [=](const ChangeValues& changes) { return addedTo(changes, itemInfoId) > 0; };
}

AbstractService::IsDone AbstractService::hasSpent(int itemInfoId) {
  return [=](const ChangeValues& changes) { return addedTo(changes, itemInfoId) < 0; };
}

std::function<Ref<ChangeValues>(const Error&)> AbstractService::finderOf(
    const IsDone& isDone, const Ref<JsonRpcRequest>& deed) {
  size_t before = found()->size();
  return [=, this](const Error& error) -> Ref<ChangeValues> {
    if (!isAnswerLost(error)) return nullptr;
    if (!changesFound(error)) {
      *unanswered_ = deed;
      return nullptr;
    }
    // Another call that failed may have been the first to bring the record up to date.
    const auto& all = *found();
    for (size_t i = before; i < all.size(); ++i) {
      if (isDone(*all[i])) return all[i];
    }
    return nullptr;
  };
}

PerPlayer<std::vector<Ref<ChangeValues>>>& AbstractService::found() {
  static PerPlayer<std::vector<Ref<ChangeValues>>> found;
  return found;
}

bool AbstractService::isUnanswered(const JsonRpcRequest& deed) const {
  const Ref<JsonRpcRequest>& last = *unanswered_;
  return player().missedAnswer && last && last->method() == deed.method() &&
         last->params() == deed.params();
}
