#pragma once

#include "model/contest/RoomPhoto.h"
#include "platform/display/Pixels.h"
#include "zel/core/Scene.h"

/// Shows the photo as it will be entered, and sends it. After a failure the player may try again.
class ConfirmUploadPhotoScene : public Scene {
 public:
  ConfirmUploadPhotoScene(Ref<RoomPhoto> photo, Ref<Pixels> picture)
      : photo_(std::move(photo)), picture_(std::move(picture)) {}

  bool globalTabVisibleOnNarrowScreen() const override { return false; }

 protected:
  void initialize() override;

 private:
  Ref<RoomPhoto> photo_;
  Ref<Pixels> picture_;
};
