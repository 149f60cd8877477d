#include "service/RoomContestService.h"

void RoomContestService::setServices(Services* services) {
  AbstractService::setServices(services);
  roomPhoto_ = make<RoomPhotoService>();
  services->wire(roomPhoto_.get());
  roomPhoto_->setServices(services);
}
