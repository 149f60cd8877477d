#include "service/AbstractService.h"

#include "service/UserDataService.h"

void AbstractService::setServices(Services* services) {
  TamveloService::setServices(services);
  services->userDataService->sigChangePlayer.add(this, &AbstractService::forgetPlayer);
}

void AbstractService::applyChanges(const Ref<ChangeValues>& changes) {
  if (changes) player().applyChangeValues(changes);
}
