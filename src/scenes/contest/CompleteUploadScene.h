#pragma once

#include "model/contest/RoomPhoto.h"
#include "platform/display/Pixels.h"
#include "zel/core/Scene.h"

/// The photo is in the contest, and can be shared. Closing leads back past the title's entry.
class CompleteUploadScene : public Scene {
 public:
  CompleteUploadScene(Ref<RoomPhoto> photo, Ref<Pixels> picture)
      : photo_(std::move(photo)), picture_(std::move(picture)) {}

  bool globalTabVisibleOnNarrowScreen() const override { return false; }

 protected:
  void initialize() override;

 private:
  Ref<RoomPhoto> photo_;
  Ref<Pixels> picture_;
};
