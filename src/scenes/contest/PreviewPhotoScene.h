#pragma once

#include "platform/display/Pixels.h"
#include "zel/core/Scene.h"

/// A photo as high as the screen, until any tap.
class PreviewPhotoScene : public Scene {
 public:
  explicit PreviewPhotoScene(Ref<Pixels> picture) : picture_(std::move(picture)) {}

  bool globalTabVisibleOnNarrowScreen() const override { return false; }
  bool isSupportedWideScreen() const override { return true; }

 protected:
  void initialize() override;

 private:
  Ref<Pixels> picture_;
};
