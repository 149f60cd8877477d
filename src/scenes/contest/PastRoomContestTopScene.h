#pragma once

#include "model/campaign/Campaign.h"
#include "platform/clip/Loader.h"
#include "zel/core/Scene.h"

/// What is left of a contest that has ended: its ranking, and the player's own photos.
class PastRoomContestTopScene : public Scene {
 public:
  /// The background may be null.
  PastRoomContestTopScene(Ref<Loader> background, Ref<RoomContest> contest)
      : background_(std::move(background)), contest_(std::move(contest)) {}

  bool globalTabVisibleOnNarrowScreen() const override { return false; }

 protected:
  void initialize() override;

 private:
  Ref<Loader> background_;
  Ref<RoomContest> contest_;
};
