#include "service/AbstractService.h"

#include "quorbi/model/JsonRpcError.h"
#include "service/UserDataService.h"

void AbstractService::setServices(Services* services) {
  TamveloService::setServices(services);
  services->userDataService->sigChangePlayer.add(this, &AbstractService::forgetPlayer);
}

Future<JsonRpcResponse> AbstractService::exchange(const HttpRequest& request, ReplyParser parser) {
  return QuorbiRpc::exchange(request, std::move(parser)).onError(this, [](const Error& error) {
    if (isAnswerLost(error)) player().missedAnswer = true;
  });
}

bool AbstractService::isAnswerLost(const Error& error) {
  return error.code == JsonRpcError::REQUEST_TIMEOUT || error.code == JsonRpcError::INTERNAL_ERROR;
}

void AbstractService::applyChanges(const Ref<ChangeValues>& changes) {
  if (changes) player().applyChangeValues(changes);
}
