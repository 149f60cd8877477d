#include "service/AbstractService.h"

#include "quorbi/model/JsonRpcError.h"
#include "service/UserDataService.h"

void AbstractService::setServices(Services* services) {
  TamveloService::setServices(services);
  services->userDataService->sigChangePlayer.add(this, &AbstractService::forgetPlayer);
}

void AbstractService::onFailure(const JsonRpcRequest& request, const Error& error,
                                const std::function<void(const Error&)>& tell) {
  bool isAnswerLost =
      error.code == JsonRpcError::REQUEST_TIMEOUT || error.code == JsonRpcError::INTERNAL_ERROR;
  if (request.onlyReads || !isAnswerLost || !player().isLoaded()) return tell(error);
  player().missedAnswer = true;
  $userData().catchUp().then(this, [=](const Ref<ChangeValues>& found) {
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
