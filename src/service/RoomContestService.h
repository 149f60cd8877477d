#pragma once

#include "service/AbstractService.h"
#include "service/RoomPhotoService.h"

/// The contest for the most beautiful room.
class RoomContestService : public AbstractService {
 public:
  QString name() const override { return "roomContest"; }

  const Ref<RoomPhotoService>& roomPhoto() const { return roomPhoto_; }
  void setServices(Services* services) override;

 private:
  Ref<RoomPhotoService> roomPhoto_;  // for all players
};
